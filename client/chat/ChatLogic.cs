namespace Ordovan.GameLogic.Chat;

/// <summary>A shell: answers empty until players can chat.</summary>
public sealed class ChatLogic
{
    public void Init() { }
    public void Connect() => Shell.Note("The chat");
    public void Rest() { }

    /// <summary>Asks for a translation into the player's language; the answer comes as an event with the key.</summary>
    public void SendTranslate(long roomID, string key, string content) => Shell.Note("The translation of texts");
    /// <summary>The server counts how many the player has used.</summary>
    public void SendAddTranslationCount() { }
}
