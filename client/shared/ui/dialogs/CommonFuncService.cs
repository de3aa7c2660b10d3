namespace Ordovan.GameLogic.Service;

/// <summary>The actions of common buttons, so that cards and rows needn't know the windows that do the work.</summary>
public sealed class CommonFuncService : BaseService
{
    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.OnCommonButtonClick, OnCommonButtonClickHandler);

    /// <summary>
    /// Runs the action of a common button. The only one is to write a mail, if the player can write to the recipient.
    /// </summary>
    public void Execute(int FuncID, VarStore? varStore)
    {
        if (FuncID != ConmmonFuncDefine.SENDEMAIL)
            return;
        // Low-level players can't write to strangers. CanSendMail2PersonByName() tells them so.
        var recipient = varStore?.Get<WriteMailPanelService.Arguments>()?.Recipient;
        if (recipient is null || API.ChatDataTool.CanSendMail2PersonByName(recipient))
            API.UIService.Open<WriteMailPanelService>(varStore);
    }

    /// <summary>Handles a click. The event holds the number of the action and its arguments.</summary>
    void OnCommonButtonClickHandler(ObjectEvent e)
    {
        if (e.data is { } data && data.GetCount() > 0)
            Execute(data.GetInt(0), data.GetObject(1) as VarStore);
    }
}
