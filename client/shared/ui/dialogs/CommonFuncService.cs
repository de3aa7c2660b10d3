namespace Ordovan.GameLogic.Service;

/// <summary>Does what common buttons ask for, so that no card or row needs to know which window does it.</summary>
public sealed class CommonFuncService : BaseService
{
    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Listen(EventDefine.OnCommonButtonClick, OnCommonButtonClickHandler);
        return true;
    }

    public void Execute(int FuncID, VarStore? varStore)
    {
        if (FuncID != ConmmonFuncDefine.SENDEMAIL) return;
        // Who would not hear him is no reason to open the sheet.
        if (varStore is null || API.ChatDataTool.CanSendMail2PersonByName(varStore.GetWideStr(1))) API.UIService.Open<WriteMailPanelService>(varStore);
    }

    /// <summary>The number of what to do, and its arguments.</summary>
    void OnCommonButtonClickHandler(ObjectEvent e)
    {
        if (e.data is { } data && data.GetCount() > 0) Execute(data.GetInt(0), data.GetObject(1) as VarStore);
    }
}
