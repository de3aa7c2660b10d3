/// <summary>Base class of journeys in the window of the chat.</summary>
public abstract class ChatWindowJourney : ServerJourney
{
    protected const string Line = "ChatPanel/Right/Input/CInputField";

    protected void Open()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftBottomPart/TalkButton");
        // The button can appear before the chat has connected, so this waits for a room id above
        // zero too.
        Player.Until(() => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_REGION) > 0, "The chat did not connect");
    }

    protected static string Word(string key) => API.Text.GetUIString(key);

    public static bool Reads(string words) => Shows("ChatPanel/Right/LoopVerticalScrollRect/Content", words);

    /// <summary>
    /// Taps the middle of the first text that contains the words. It does not wait, and fails if no
    /// text matches, so the text must already be shown.
    /// </summary>
    protected static void TapText(string window, string words)
    {
        var texts = PartsOf<CText>(window);
        Hand.Tap(Hand.Middle(texts.Find(text => text.Text.Contains(words))!.Owner));
    }

    protected static string Field => InputOf(Line);
}
