using MsgOkCallBack = Ordovan.GameLogic.UI.MessageDialog.MsgOkCallBack;

namespace Ordovan.GameLogic.Service;

/// <summary>The dialog for explanations that are too long for a message box. Open it with a <see
/// cref="MessageRequest"/> that has a title.</summary>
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
        // Close the dialog when the player loses the main city or gets a new one, because a question about cities then
        // has another meaning.
        var hadCity = API.Role.IsMainCityExist;
        Follow(RolePropertyManager.ISMAINCITYEXIST, () =>
        {
            if (API.Role.IsMainCityExist != hadCity)
                RequestClose();
        });
        if (varStore?.Get<MessageRequest>() is not { } request)
            return;
        OkCallBack = request.OkCall;
        OkParams = request.OkParams;
        CancelCallBack = request.CancelCall;
        CancelParams = request.CancelParams;
    }

    protected override void OnPanel(CommonTpsPanel panel)
    {
        panel.On(CommonTpsPanel.ONSURE, () => CallAndClose(OkCallBack, OkParams));
        panel.On(CommonTpsPanel.ONCANCEL, () => CallAndClose(CancelCallBack, CancelParams));
    }

    protected override void OnStop()
    {
        OkParams?.Destroy();
        CancelParams?.Destroy();
        OkCallBack = null;
        OkParams = null;
        CancelCallBack = null;
        CancelParams = null;
    }

    void CallAndClose(MsgOkCallBack? call, VarStore? args)
    {
        call?.Invoke(args);
        RequestClose();
    }
}
