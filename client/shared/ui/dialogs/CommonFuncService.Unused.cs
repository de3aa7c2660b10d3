namespace Ordovan.GameLogic.Service;

/// <summary>Not in use: runs the actions of common buttons by their numbers. The only one is to write a mail.</summary>
public sealed class CommonFuncService : BaseService
{
    protected override void OnStart(VarStore? varStore) =>
        Listen<int, VarStore>(EventDefine.OnCommonButtonClick, OnCommonButtonClickHandler);

    void OnCommonButtonClickHandler(int FuncID, VarStore varStore) => Execute(FuncID, varStore);

    public void Execute(int FuncID, VarStore? varStore)
    {
        if (FuncID == ConmmonFuncDefine.SENDEMAIL)
            API.UIService.Open<WriteMailPanelService>(varStore);
    }
}
