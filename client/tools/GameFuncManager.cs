/*
 * Answers whether a part of the game is switched on: the query leaves a note in Shell and returns
 * false for each id, so a caller takes the branch for a part that is off.
 */
namespace Ordovan.GameLogic.GameFuncSwitch;

public sealed class GameFuncManager
{
    public void Init() { }
    public void Reset() { }
    public void Destroy() { }

    public bool GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE funcID)
    {
        Shell.Note("The server's switches of game parts");
        return false;
    }
}

/// <summary>Parts of the game that the server switches on.</summary>
public enum SWITCH_UPDATA_MODULE
{
    /// <summary>
    /// The ids run from 0 to 11 and then jump to 100, so a loop from MIN to MAX also meets numbers
    /// without a name.
    /// </summary>
    SWITCH_UPDATA_MODULE_ID_MIN = 0,
    SWITCH_UPDATA_MODULE_ID_GUILD_SHOP = 1,
    SWITCH_UPDATA_MODULE_ID_NEWLAND = 2,
    SWITCH_UPDATA_MODULE_ID_ANCIENT = 3,
    SWITCH_UPDATA_MODULE_ID_EXPANSION = 4,
    SWITCH_UPDATA_MODULE_ID_PROTECT = 5,
    SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT = 6,
    SWITCH_UPDATA_MODULE_ID_TRESURE = 7,
    SWITCH_UPDATA_MODULE_ID_CAMP = 8,
    SWITCH_UPDATA_MODULE_ID_CROSS = 9,
    SWITCH_UPDATA_MODULE_ID_MATCH = 10,
    SWITCH_UPDATA_MODULE_ID_ORDOVAN = 11,
    SWITCH_UPDATA_MODULE_ID_MODULE = 100,
    SWITCH_UPDATA_MODULE_ID_MAX = 101,
}
