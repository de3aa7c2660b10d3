namespace Ordovan.GameLogic.UI;

/// <summary>The last line of the chat on the main screen; it opens the chat.</summary>
[Layout("MainPanel", "LeftBottomPart/TalkButton")]
public sealed class MainPanelChat(SceneObject go) : ISubUI(go)
{
    [Child("")] CButton mButton = null!;

    public override void OnStart()
    {
        Layouts.Bind(this, gameObject!);
        mButton.Clicked.Add(OnClick);
        base.OnStart();
    }

    public override void OnDestroy()
    {
        mButton.Clicked.Remove(OnClick);
        base.OnDestroy();
    }

    void OnClick() => DispatchEvent(new BubbleEvent(MainPanel.CLICK_CHAT));
}
