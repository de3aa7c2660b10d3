namespace Ordovan.GameLogic.UI;

/// <summary>The last line of the chat on the main screen; it opens the chat.</summary>
public sealed class MainPanelChat(SceneObject go) : ISubUI(go)
{
    CButton? mButton;

    public override void OnStart()
    {
        mButton = GetComponent<CButton>();
        mButton?.Clicked.Add(OnClick);
        base.OnStart();
    }

    public override void OnDestroy()
    {
        mButton?.Clicked.Remove(OnClick);
        base.OnDestroy();
    }

    void OnClick() => DispatchEvent(new BubbleEvent(MainPanel.CLICK_CHAT));
}
