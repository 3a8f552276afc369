using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// The talk of a table or an arena: a log, stickers and moving faces. Nothing shows before the server has sent it back, and only then is
/// the written line cleared.
/// </summary>
public sealed partial class UIChat : Component, IBack
{
    public enum ChatMode { NONE, NORMAL, SYSTEM, MAX }
    public enum ChatType { NORMAL, STRICKER, EMOTION, MAX }

    public sealed record ChatData(int UserID, string DisplayName, int Channel, string Message, ChatType Type);

    const int MostLines = 500, Trimmed = 250, LongestName = 16, Seats = 20, FirstEmotion = 501;

    static readonly string[] Captions =
        ["คุณพระ", "มองบน!!", "ชิป หาย", "ฟินอ๊าา", "เอาชิปคืนมา", "เราเจ๋งสุด!", "หมดตูด!!", "ออกอะไรเนี่ย", "เชอะ", "เทหมดหน้าตัก"];

    readonly List<ChatData> _ChatData = [];
    readonly Node?[] _ChatBubbleSeat = new Node?[Seats];
    readonly bool[] _ChatFilter = [false, true, true];
    readonly ChatMode _ChatMode = ChatMode.NORMAL;

    public IReadOnlyList<ChatData> Lines => _ChatData;
    public ChatLog Log => _ChatLog;
    public WritingField Field => _InputText;

    // ---- opening and closing

    /// <summary>Who opens the talk can write at once, in a window that is folded if it was; who wants a sticker finds them.</summary>
    public void ShowChat(int tab)
    {
        UpdateChatFilter();
        Node.Root.Active = true;
        ShowMore(_more.Active || tab > 0);
        ChangeChatTab(tab);
        SlideIn();
        LangDB.UpdateLang();
        if (tab == 0)
            _InputText.Focus();
    }

    /// <summary>While it still slides away, too: the own turn has closed it under the player's hand.</summary>
    bool IBack.Back()
    {
        HideChatInput();
        return true;
    }

    public void ClearData()
    {
        _ChatData.Clear();
        ClearTextInput();
    }

    void ClearTextInput() => _InputText.Text = "";

    // ---- saying something

    public void SendText()
    {
        if (MayTalk() && GameNetwork.Line is not null && _InputText.NextLine().Trim() is { Length: > 0 } text)
            Send(text, ChatType.NORMAL);
    }

    public void SendStricker(string code)
    {
        Qel.FirebaseAT.LogEvent("Send Sticker : " + code);
        SendCode(code, ChatType.STRICKER);
    }

    public void SendEmotion(string code) => SendCode(code, ChatType.EMOTION);

    void SendCode(string code, ChatType type)
    {
        if (MayTalk() && code.Length == 4)
            Send(code, type);
    }

    void Send(string text, ChatType type) => GameNetwork.Line?.SendChat((int)_ChatMode, text, type, 0);

    /// <summary>At a card or dice table only who sits.</summary>
    static bool MayTalk()
    {
        if (Game.GetSceneGame()?.GetTablePlayerSeat() != -1)
            return true;
        Game.ShowNotify(LangDB._T("คุณต้องนั่งอยู่ถึงจะพูดคุยในโต๊ะได้"));
        return false;
    }

    // ---- what has been said

    public void UpdateChatText(int user_id, string name, int channel, string message, ChatType type)
    {
        var own = user_id == Game.Me.UserID;
        if (own && type >= ChatType.MAX)
            return;
        name = TextBreaks.Beginning(name, LongestName);
        if (type == ChatType.EMOTION)
        {
            OnChatEvent(user_id, message, type);
            return;
        }
        if ((uint)channel >= (uint)_ChatFilter.Length || type == ChatType.STRICKER && Number(message) is null)
            return;
        LimitChatSize();
        if (_ChatFilter[channel] && type is ChatType.NORMAL or ChatType.STRICKER)
        {
            var line = new ChatData(user_id, name, channel, type == ChatType.STRICKER ? StrickTextMapper(Number(message) ?? 0) : message, type);
            _ChatData.Add(line);
            Write(line);
            ShowNewest();
        }
        OnChatEvent(user_id, message, type);
        if (!own || Game.GetSceneGame() is null && Game.GetChickenGame() is null && Game.GetBoxingGame() is null)
            return;
        if (type == ChatType.NORMAL)
            _InputText.CameBack(message);
        else
            ClearTextInput();
    }

    void Write(ChatData line, bool one_line = false)
    {
        if (line.Channel == (int)ChatMode.SYSTEM)
            _ChatLog.AddSystem(line.DisplayName, line.Message, one_line);
        else
            _ChatLog.Add(line.DisplayName, line.Message);
    }

    void LimitChatSize()
    {
        if (_ChatData.Count < MostLines)
            return;
        _ChatData.RemoveRange(0, Trimmed);
        _ChatLog.Clear();
        foreach (var line in _ChatData)
            Write(line);
    }

    void UpdateChatFilter() => (_ChatFilter[1], _ChatFilter[2]) = (_ChannelNormal.On, _ChannelSystem.On);

    /// <summary>A channel was switched on or off. What came while it was off does not come back.</summary>
    void ChatFilter()
    {
        UpdateChatFilter();
        _ChatLog.Clear();
        for (var i = 0; i < _ChatData.Count; i++)
            if (_ChatData[i].Channel is 1 or 2 && _ChatFilter[_ChatData[i].Channel])
                Write(_ChatData[i], one_line: i > 0);
        ShowNewest();
    }

    /// <summary>The number of a sticker or a face; its code begins with a letter.</summary>
    static int? Number(string code) => code.Length >= 4 && int.TryParse(code.AsSpan(1, 3), System.Globalization.NumberStyles.None, null, out var number) ? number : null;

    public static string StrickTextMapper(int idx) => idx >= 1 && idx <= Captions.Length ? LangDB._T(Captions[idx - 1]) : "";

    // ---- at the seats

    void OnChatEvent(int user_id, string message, ChatType type)
    {
        var number = type is ChatType.STRICKER or ChatType.EMOTION ? Number(message) : 0;
        var (place, seat) = FindSeat(user_id);
        if (seat is null || number is null || place >= Seats)
            return;
        _ChatBubbleSeat[place]?.RemoveNow();
        _ChatBubbleSeat[place] = null;
        switch (type)
        {
            case ChatType.EMOTION when Emotion((int)number) is { } face:
                _ChatBubbleSeat[place] = Helper.MakeChatEmotion(face, seat);
                break;
            case ChatType.STRICKER when Sticker((int)number) is { } sticker:
                Helper.MakeChatStricker(sticker, seat, made => _ChatBubbleSeat[place] = made);
                break;
            case ChatType.NORMAL:
                _ChatBubbleSeat[place] = Helper.MakeChatBubble(message, seat, 10, seat.Find("ChatBubblePos")?.Y ?? 100, seat.Find("ChatBubblePos")?.X ?? 0);
                Scene.Find<CardTableView>()?.BringSpeakersForward();
                break;
        }
    }

    static (int Place, Node? Seat) FindSeat(int user_id)
    {
        if (Game.GetSceneGame() is not null && Scene.Find<ITableView>() is { } table)
            for (var place = 0; place < Seats; place++)
                if (table.Seat(place) is UIGamePlayerChild seat && seat.PlayerData.UserID == user_id)
                    return (place, seat.Node);
        return Scene.Find<ArenaScene>()?.FindSeat(user_id) ?? (-1, null);
    }

    public static Sprite? Sticker(int number) => number >= 1 && number <= Captions.Length ? Resources.Sprite($"UI/sticker/s{number:000}") : null;

    /// <summary>The pictures of the moving faces, from number 501 on, as they follow each other.</summary>
    static readonly (int[] Frames, float PerSecond)[] Emotions =
    [
        ([1, 2, 3, 2], 8), ([1, 2, 3, 2], 8), ([1, 2, 3, 2], 8), ([1, 2, 3, 2], 8), ([1, 2], 8), ([1, 2, 3, 2], 2), ([1, 2], 8), ([1, 2, 3, 4], 8),
    ];
    const int ShownOnce = 508;

    public static int EmotionCount => Emotions.Length;

    public static Node? Emotion(int number)
    {
        if (number < FirstEmotion || number >= FirstEmotion + Emotions.Length)
            return null;
        var (frames, speed) = Emotions[number - FirstEmotion];
        var pictures = Array.ConvertAll(frames, f => Resources.Sprite($"UI/sticker/e{number}_{f}"));
        var starts = frames.Select((_, i) => i / speed).ToArray();
        // The last picture of the one that is told once stays for as long as the whole lasts.
        var book = new Flipbook(pictures, starts, number == ShownOnce ? 4 : frames.Length / speed, repeats: true);
        return new("ChatEmotion", Place.Centre(120, 120)) { new Picture(pictures[0]), book };
    }
}
