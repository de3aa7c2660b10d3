namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances build forts.</summary>
public sealed class AllianceFortMainPanelService : ShellService
{
    public enum SC_SUB_MSG { SC_SUB_MSG_BUILD_FORT = 0, SC_SUB_MSG_DESTORY_FORT = 4, SC_SUB_MSG_FORT_LEVEL_INFO = 6, SC_SUB_MSG_BUILD_RETREAT = 7 }
}

/// <summary>A shell: answers empty until alliances build forts.</summary>
public sealed class AllianceFortEntrancePanelService : ShellService
{
    /// <summary>The player chose where the fort grows.</summary>
    public void OnTileExtendClick(Tile tile) { }
}

/// <summary>A shell: answers empty until alliances fight together. The same holds for those below, which a tile of the map opens.</summary>
public sealed class ChooseFortPanelService : ShellService;
public sealed class ConfirmConscriptPanelService : ShellService;
public sealed class AllianceBuildPanelService : ShellService;
