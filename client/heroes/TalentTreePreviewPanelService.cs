namespace Ordovan.GameLogic.Service;

public sealed class TalentTreePreviewPanelService : ShellService;

/// <summary>A talent that a book may teach.</summary>
public sealed class FreeTalentPointCellData
{
    public DFreeTalentItemInfo? dfreeItemInfo;
    public int needHeroLv;
    public float weightPercent;
}
