namespace Ordovan.GameLogic.UI;

/// <summary>Where the window of battle reports opens, and from where the player came.</summary>
public sealed record FightTurnSceneData(FightTurnSceneData.OpenType openType, FightTurnSceneData.ReportFrom from)
{
    public enum OpenType { OverView = 1, ReportPanel = 2 }
    public enum ReportFrom { MainPanel = 2, MainTips = 3 }
}
