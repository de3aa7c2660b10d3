namespace Ordovan.GameLogic.Service;

/// <summary>Runs on from its first use; each notice is a panel of its own that closes by itself.</summary>
public sealed class GotMailPanelService : BaseService
{
    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        AtEnd(Close);
        return true;
    }

    public void ShowGotMailPanel(int count) =>
        Helper.GUI.ShowPanel<GotMailPanel>(VarStores.Of(count))?.AddEventListener(DispatchEventDefine.UIEVENT_CLOSE, _ => Close());

    static void Close() => Helper.GUI.DestroyPanel<GotMailPanel>();
}
