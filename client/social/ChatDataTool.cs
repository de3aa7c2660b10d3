namespace Ordovan.GameLogic.Chat;

public sealed class ChatDataTool
{
    public void Clear() { }

    /// <summary>The names of places in the player's language.</summary>
    public string ProcessBuildName(string name) => name;
    public string ProcessMailContent(string strContent, char splitParam) => strContent;
}
