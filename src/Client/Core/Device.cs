using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What kind of machine this is. Tests set it.</summary>
public static class Device
{
    public static int MemoryMB { get; set; } = (int)Math.Min(int.MaxValue, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>A desktop shares its memory with the graphics; what a card has of its own does not matter to this game.</summary>
    public static int GraphicsMemoryMB { get; set; } = 512;

    /// <summary>What draws the picture, in the words of a report.</summary>
    public static string Graphics => (WindowLoop.Window is { OnCard: true } window
        ? $"Name: {window.CardName}\nType: OpenGL\nVersion: {window.CardVersion}"
        : "Name: Memory\nType: Software\nVersion: n/a") + $"\nMemory: {GraphicsMemoryMB}";

    public static int Processors { get; set; } = Environment.ProcessorCount;

    /// <summary>Whether any network can be reached. It says nothing about a certain server.</summary>
    public static Func<bool> IsOnline { get; set; } = System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable;
}
