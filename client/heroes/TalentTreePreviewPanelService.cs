namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes have talents.</summary>
public sealed class TalentTreePreviewPanelService : ShellService;

/// <summary>A talent that a book may teach.</summary>
public sealed class FreeTalentPointCellData
{
    public DFreeTalentItemInfo? dfreeItemInfo;
    public int needHeroLv;
    public float weightPercent;
}
