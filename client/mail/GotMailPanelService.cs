namespace Ordovan.GameLogic.Service;

/// <summary>The service for the letter that flies to the mail button when new mails have arrived.</summary>
public sealed class GotMailPanelService : BaseService
{
    protected override void OnStart(VarStore? varStore) => AtEnd(Close);

    /// <param name="count">The number of mails. The animation is the same for any number.</param>
    public void ShowGotMailPanel(int count) =>
        Helper
            .GUI.ShowPanel<GotMailPanel>(VarStores.Of(count))
            ?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, _ => Close());

    static void Close() => Helper.GUI.DestroyPanel<GotMailPanel>();
}
