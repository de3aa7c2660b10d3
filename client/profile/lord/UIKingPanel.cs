namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with numbers about the player, such as how many cities and armies they have. Each line has an icon. A
/// number after a colon is aligned to the right, and lines with the number 0 are left out.
/// </summary>
[Layout("UIKingPanel")]
public sealed class UIKingPanel : IPanel
{
    [Child("Close")]
    CButton mClose = null!;

    [Child("LoopVerticalScrollRect (1)/Content/{0}", From = 0, To = 12)]
    SceneObject[] mRows = null!;

    [Child("LoopVerticalScrollRect (1)/Content/{0}/Text", From = 0, To = 12)]
    CText[] mTexts = null!;

    [Child("LoopVerticalScrollRect (1)/Content/{0}/Number", From = 0, To = 12)]
    CText[] mNumbers = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.GetCount() > 0)
            UpdateContent(varStore.Get<string>());
        base.OnShow(varStore);
    }

    public void UpdateContent(string str)
    {
        var lines = str.Split('\n');
        for (var i = 0; i < mRows.Length; i++)
        {
            var line = i < lines.Length ? lines[i] : "";
            var colon = line.LastIndexOfAny([':', '：']);
            long? number = colon > 0 && long.TryParse(line[(colon + 1)..], out var parsed) ? parsed : null;
            mRows[i].SetActive(line.Length > 0 && number != 0);
            mTexts[i].text = number is null ? line : line[..colon];
            mNumbers[i].text = number is { } amount ? Wording.Amount(amount) : "";
        }
    }
}
