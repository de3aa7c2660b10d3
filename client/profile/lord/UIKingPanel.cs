namespace Ordovan.GameLogic.UI;

/// <summary>A text of many lines.</summary>
[Layout("UIKingPanel")]
public sealed class UIKingPanel() : IPanel("UIKingPanel")
{
    [Child("Close")] CButton mClose = null!;
    [Child("LoopVerticalScrollRect (1)/Content/Text")] CText mcontent = null!;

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

    public void UpdateContent(string str) => mcontent.text = str;
}
