namespace Ordovan.GameLogic.Service;

/// <summary>
/// The announcement of new mails. The service keeps running after its first use. Each announcement is a separate panel
/// that closes by itself.
/// </summary>
public sealed class GotMailPanelService : BaseService
{
    protected override void OnStart(VarStore? varStore) => AtEnd(Close);

    public void ShowGotMailPanel(int count) =>
        Helper
            .GUI.ShowPanel<GotMailPanel>(VarStores.Of(count))
            ?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, _ => Close());

    static void Close() => Helper.GUI.DestroyPanel<GotMailPanel>();
}
