namespace Ordovan.GameLogic.Service;

/// <summary>What a common button of a player card or a friend's row stands for.</summary>
public static class ConmmonFuncDefine
{
    public const int ADDFRIEND = 10001, SENDEMAIL = 10002, INFORM_PLAYER = 10003;
}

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
        if (FuncID == ConmmonFuncDefine.SENDEMAIL) API.UIService.Open<WriteMailPanelService>(varStore);
    }

    /// <summary>The number of what to do, and its arguments.</summary>
    void OnCommonButtonClickHandler(ObjectEvent e)
    {
        if (e.data is { } data && data.GetCount() > 0) Execute(data.GetInt(0), data.GetObject(1) as VarStore);
    }
}
