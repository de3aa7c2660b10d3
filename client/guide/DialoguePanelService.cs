namespace Ordovan.GameLogic.Service;

/// <summary>A talk of the tutorial. The guide goes on when this window has closed, however that came.</summary>
public sealed class DialoguePanelService : WindowService<DialoguePanel>
{
    protected override DialoguePanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHighest<DialoguePanel>(varStore);

    protected override void OnPanel(DialoguePanel panel) => panel.AddEventListener(DialoguePanel.ONCLICK_OVER, OnOverDia);

    void OnOverDia(BubbleEventBase e)
    {
        API.DataService.Running<GuideDataService>()?.EndCurGuide();
        API.UIService.Close(this);
    }
}
