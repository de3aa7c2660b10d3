namespace Ordovan.GameLogic.Manager;

public sealed class TextManager
{
    /// <summary>The text of a key, or the key itself.</summary>
    public string GetUIString(string key) => key;
    public void ClearAllData() { }
}
