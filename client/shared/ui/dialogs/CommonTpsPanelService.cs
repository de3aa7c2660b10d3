using MsgOkCallBack = Ordovan.GameLogic.UI.MessageDialog.MsgOkCallBack;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The dialog with a long text. Its arguments are the key of the title, the text, 1 for "Sure" and "Cancel" or 0 for
/// "Sure" alone, and for each of the two buttons a callback with its arguments. The callbacks' arguments are destroyed
/// with the dialog.
/// </summary>
public sealed class CommonTpsPanelService : WindowService<CommonTpsPanel>
{
    MsgOkCallBack? OkCallBack;
    MsgOkCallBack? CancelCallBack;
    VarStore? OkParams;
    VarStore? CancelParams;

    public override bool TakesTurns => true;

    protected override CommonTpsPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigher<CommonTpsPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        // Close the dialog when the main city falls: a question about cities has another meaning then, and the window
        // that reports the loss covers it.
        var hadCity = API.Role.IsMainCityExist;
        Follow(RolePropertyManager.ISMAINCITYEXIST, () =>
        {
            if (API.Role.IsMainCityExist != hadCity)
                Dismiss();
        });
        if (varStore is null)
            return;
        (OkCallBack, OkParams) = (varStore.GetDelegate(3) as MsgOkCallBack, varStore.GetObject(4) as VarStore);
        (CancelCallBack, CancelParams) = (varStore.GetDelegate(5) as MsgOkCallBack, varStore.GetObject(6) as VarStore);
    }

    protected override void OnPanel(CommonTpsPanel panel)
    {
        panel.On(CommonTpsPanel.ONSURE, () => CallAndClose(OkCallBack, OkParams));
        panel.On(CommonTpsPanel.ONCANCEL, () => CallAndClose(CancelCallBack, CancelParams));
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        OkParams?.Destroy();
        CancelParams?.Destroy();
        OkCallBack = null;
        OkParams = null;
        CancelCallBack = null;
        CancelParams = null;
        return true;
    }

    void CallAndClose(MsgOkCallBack? call, VarStore? args)
    {
        call?.Invoke(args);
        Dismiss();
    }
}
