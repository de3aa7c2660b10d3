namespace Ordovan.GameLogic.GameFuncSwitch;

/// <summary>
/// Parts of the game that the server switches: single functions off, which are on by default, and whole modules on, which are
/// off by default.
/// </summary>
public class GameFuncManager
{
    const int NewTreasureActivity = 41;

    readonly Dictionary<SWITCH_FUNCTION, bool> dictionary = [];
    readonly HashSet<SWITCH_UPDATA_MODULE> updateDictionary = [];
    bool outdated;

    public void Init()
    {
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_STATE, OnFunctions);
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, OnModules);
    }

    /// <summary>The next login starts with the defaults.</summary>
    public void Reset()
    {
        Init();
        Forget();
    }

    /// <summary>After a lost connection the server says all of it again. Until then the main screen stands on what it said before.</summary>
    public void AwaitAnew() => outdated = true;

    public virtual void Destroy()
    {
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_STATE, OnFunctions);
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, OnModules);
        Forget();
    }

    public bool GetGameFuncSate(SWITCH_FUNCTION funcID) =>
        (!LaunchInfo.bInternet || funcID != SWITCH_FUNCTION.SWITCH_FUNCTION_GLOBAL_EAIGIFT) && dictionary.GetValueOrDefault(funcID, true);

    public bool GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE funcID) => updateDictionary.Contains(funcID);

    /// <summary>The alliance's activity opens it too.</summary>
    public bool IsHaveNewTreasureModeWithOrdovan() =>
        API.DataService.Get<AllianceActivityDataService>()?.GetAllianceActivity(NewTreasureActivity) is not null
        || GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_TRESURE);

    /// <summary>"3:0,15:1": function 3 is off, 15 on.</summary>
    void OnFunctions(VarStore args)
    {
        if (outdated) Forget();
        foreach (var entry in args.GetString(2).Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (entry.Split(':', StringSplitOptions.RemoveEmptyEntries) is [var id, var state])
                dictionary[(SWITCH_FUNCTION)Tolerant.Int(id)] = Tolerant.Int(state) == 1;
        // Nothing waits in what is off.
        API.RedPoint.Reset();
    }

    void OnModules(VarStore args)
    {
        if (outdated) Forget();
        foreach (var id in args.GetString(2).Split(',', StringSplitOptions.RemoveEmptyEntries)) updateDictionary.Add((SWITCH_UPDATA_MODULE)Tolerant.Int(id));
    }

    void Forget()
    {
        dictionary.Clear();
        updateDictionary.Clear();
        outdated = false;
    }
}
