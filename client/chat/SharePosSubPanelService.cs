namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until places and reports can be shown to others.</summary>
public sealed class SharePosSubPanelService : ShellService
{
    public enum ShareType { DecarePos, DecarePosFromCollectUI, BattleReport }
}
