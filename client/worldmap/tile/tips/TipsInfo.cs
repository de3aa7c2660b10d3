namespace Ordovan.GameLogic.UI;

/// <summary>A line about a tile. Its row in the table "RedeployTips" has the colours and the usual icon.</summary>
/// <param name="Standby">The text before the value, instead of the name from the table. For a player, their rank and
/// portrait with "@" between them.</param>
/// <param name="Until">The time until which the line is valid; 0 for no limit. If the line has an icon, a countdown to
/// this time replaces the value.</param>
public sealed record TipsInfo(
    RedeployTipsStyle.TipsInfoType Type,
    string Value = "",
    string Standby = "",
    long Until = 0
)
{
    public RedeployTipsInfo? mTipsInfo => Tables.Get<RedeployTipsSerializer>()?.GetRedeployTipsInfo((int)Type);
}
