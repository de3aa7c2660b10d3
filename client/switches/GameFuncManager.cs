namespace Ordovan.GameLogic.GameFuncSwitch;

/// <summary>
/// The features that the server can switch. Single functions are on by default and can be switched off. Whole modules
/// are off by default and can be switched on.
/// </summary>
public class GameFuncManager
{
    const int NewTreasureActivity = 41;

    /// <summary>The position of the list of switches in the server's messages.</summary>
    const int SwitchesIndex = 2;

    const int On = 1;

    /// <summary>The functions that the server has switched on or off.</summary>
    readonly Dictionary<SWITCH_FUNCTION, bool> dictionary = [];

    /// <summary>The modules that the server has switched on.</summary>
    readonly HashSet<SWITCH_UPDATA_MODULE> updateDictionary = [];

    /// <summary>
    /// Whether the server is about to send all switches again, so that the next message replaces them.
    /// </summary>
    bool isOutdated;

    public void Init()
    {
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_STATE, OnFunctions);
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, OnModules);
    }

    /// <summary>Restores the defaults for the next login.</summary>
    public void Reset()
    {
        Init();
        ClearSwitches();
    }

    /// <summary>
    /// Called after a reconnect, when the server sends all switches again. Until then the old ones stay valid, because
    /// the main screen needs them.
    /// </summary>
    public void MarkOutdated() => isOutdated = true;

    public virtual void Destroy()
    {
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_STATE, OnFunctions);
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, OnModules);
        ClearSwitches();
    }

    /// <summary>
    /// Returns whether a function is available, because neither the server nor this edition has switched it off.
    /// </summary>
    public bool GetGameFuncSate(SWITCH_FUNCTION funcID) =>
        (!LaunchInfo.bInternet || funcID != SWITCH_FUNCTION.SWITCH_FUNCTION_GLOBAL_EAIGIFT)
        && dictionary.GetValueOrDefault(funcID, true);

    /// <summary>Returns whether the server has switched on a module.</summary>
    public bool GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE funcID) => updateDictionary.Contains(funcID);

    /// <summary>
    /// Returns whether the new treasure hunt is available: its module is switched on, or the contest for it is taking
    /// place.
    /// </summary>
    public bool IsHaveNewTreasureModeWithOrdovan() =>
        API.DataService.Running<AllianceActivityDataService>()?.GetAllianceActivity(NewTreasureActivity) is not null
        || GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_TRESURE);

    /// <summary>Reads the switches of the functions. "3:0,15:1" means that function 3 is off and 15 is on.</summary>
    void OnFunctions(VarStore args)
    {
        if (isOutdated)
            ClearSwitches();
        foreach (var entry in args.GetString(SwitchesIndex).Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (entry.Split(':', StringSplitOptions.RemoveEmptyEntries) is [var id, var state])
                dictionary[(SWITCH_FUNCTION)Tolerant.Int(id)] = Tolerant.Int(state) == On;
        // Update the red points, because features that are off must not show any.
        API.RedPoint.Reset();
    }

    void OnModules(VarStore args)
    {
        if (isOutdated)
            ClearSwitches();
        foreach (var id in args.GetString(SwitchesIndex).Split(',', StringSplitOptions.RemoveEmptyEntries))
            updateDictionary.Add((SWITCH_UPDATA_MODULE)Tolerant.Int(id));
    }

    void ClearSwitches()
    {
        dictionary.Clear();
        updateDictionary.Clear();
        isOutdated = false;
    }
}
