using System.Collections;
using System.Reflection;
using System.Reflection.Emit;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>
/// A screen that shows nothing and remembers what it was told. It stands for every screen that messages speak to: its type
/// is made at run time from all their interfaces, so that a new one needs no line here.
/// </summary>
public static class ScreenRecorder
{
    public readonly record struct Call(string Name, IReadOnlyList<(string Name, object? Value)> Arguments)
    {
        public override string ToString() => $"{Name}({string.Join(", ", Arguments.Select(a => Text(a.Value)))})";
    }

    /// <summary>A value in short: lists in brackets, keys before a colon, records as their fields.</summary>
    static string Text(object? value) => value switch
    {
        null => "",
        string or IConvertible => value.ToString()!,
        IDictionary map => $"[{string.Join(", ", map.Keys.Cast<object>().Select(k => $"{k}: {Text(map[k])}"))}]",
        IEnumerable list => $"[{string.Join(", ", list.Cast<object>().Select(Text))}]",
        _ => string.Join(' ', value.GetType().GetFields().Select(f => Text(f.GetValue(value)))),
    };

    static readonly List<MethodInfo> Methods = [];
    static readonly Type Made = Make();

    public static readonly List<Call> Calls = [];

    /// <summary>What questions are answered with, by the name of the member; the rest gets 0 or nothing.</summary>
    public static readonly Dictionary<string, object?> Answers = [];

    public static Component New()
    {
        Calls.Clear();
        Answers.Clear();
        Answers["get_TableReady"] = true;
        return More();
    }

    /// <summary>Another screen that goes on with the same list.</summary>
    public static Component More() => (Component)Activator.CreateInstance(Made)!;

    public static object? Told(int method, object?[] arguments)
    {
        var info = Methods[method];
        if (info.ReturnType == typeof(void))
            Calls.Add(new(info.Name, [.. info.GetParameters().Select((p, i) => (p.Name!, arguments[i]))]));
        if (Answers.TryGetValue(info.Name, out var answer))
            return answer;
        return info.ReturnType.IsValueType && info.ReturnType != typeof(void) ? Activator.CreateInstance(info.ReturnType) : null;
    }

    static Type Make()
    {
        var screens = typeof(Remote).Assembly.GetTypes().Where(t => t is { IsInterface: true, IsVisible: true, Namespace: "Velmora.Client" }).ToArray();
        var type = AssemblyBuilder.DefineDynamicAssembly(new("Screens"), AssemblyBuilderAccess.Run).DefineDynamicModule("Screens")
            .DefineType("Screen", TypeAttributes.Public, typeof(Component), screens);
        type.DefineDefaultConstructor(MethodAttributes.Public);
        foreach (var info in screens.SelectMany(s => s.GetMethods()))
        {
            var parameters = info.GetParameters().Select(p => p.ParameterType).ToArray();
            var method = type.DefineMethod($"{info.DeclaringType!.Name}.{info.Name}{Methods.Count}",
                MethodAttributes.Private | MethodAttributes.Virtual | MethodAttributes.Final | MethodAttributes.NewSlot, info.ReturnType, parameters);
            var il = method.GetILGenerator();
            il.Emit(OpCodes.Ldc_I4, Methods.Count);
            il.Emit(OpCodes.Ldc_I4, parameters.Length);
            il.Emit(OpCodes.Newarr, typeof(object));
            for (var i = 0; i < parameters.Length; i++)
            {
                il.Emit(OpCodes.Dup);
                il.Emit(OpCodes.Ldc_I4, i);
                il.Emit(OpCodes.Ldarg, i + 1);
                il.Emit(OpCodes.Box, parameters[i]);
                il.Emit(OpCodes.Stelem_Ref);
            }
            il.Emit(OpCodes.Call, typeof(ScreenRecorder).GetMethod(nameof(Told))!);
            if (info.ReturnType == typeof(void))
                il.Emit(OpCodes.Pop);
            else
                il.Emit(OpCodes.Unbox_Any, info.ReturnType);
            il.Emit(OpCodes.Ret);
            type.DefineMethodOverride(method, info);
            Methods.Add(info);
        }
        return type.CreateType();
    }
}
