namespace Ordovan.GameLogic.UI;

/// <summary>A text of many lines. Numbers behind a colon stand at the right edge; a line that says 0 is left out.</summary>
[Layout("UIKingPanel")]
public sealed class UIKingPanel() : IPanel("UIKingPanel")
{
    [Child("Close")] CButton mClose = null!;
    [Child("LoopVerticalScrollRect (1)/Content/Text")] CText mcontent = null!;
    [Child("LoopVerticalScrollRect (1)/Content/Text/Numbers")] CText mNumbers = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.GetCount() > 0) UpdateContent(varStore.GetString(0));
        base.OnShow(varStore);
    }

    public void UpdateContent(string str)
    {
        var lines = str.Split('\n').Select(static line => line.LastIndexOfAny([':', '：']) is > 0 and var at && long.TryParse(line[(at + 1)..], out var number)
            ? (Label: line[..at], Number: number) : (Label: line, Number: (long?)null))
            .Where(static line => line.Label.Length > 0 && line.Number != 0).ToList();
        mcontent.text = string.Join('\n', lines.Select(static line => line.Label));
        mNumbers.text = string.Join('\n', lines.Select(static line => line.Number is { } number ? Wording.Amount(number) : ""));
    }
}
