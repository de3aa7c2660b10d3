namespace Ordovan.GameLogic.UI;

/// <summary>A line about what a talent does, or which heroes can learn it.</summary>
public sealed class TalentLearnDetailData(TextLine.Type type, string content) : TextLine(type, content);

/// <summary>A line about a talent: its effect, or who can learn it.</summary>
[Layout("TalentLearnDetailCell")]
public sealed class TalentLearnDetailCell : TextLineCell;
