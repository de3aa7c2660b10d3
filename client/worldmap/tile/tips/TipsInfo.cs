namespace Ordovan.GameLogic.UI;

/// <summary>A line about a tile. Its row in the table "RedeployTips" has the colours and the usual icon.</summary>
/// <param name="Standby">The text before the value, instead of the name from the table.</param>
/// <param name="Until">A time to count down to, which is shown instead of the value.</param>
public sealed record TipsInfo(
    RedeployTipsStyle.TipsInfoType Type,
    string Value = "",
    string Standby = "",
    long Until = 0
)
{
    public RedeployTipsInfo? mTipsInfo => Tables.Get<RedeployTipsSerializer>()?.GetRedeployTipsInfo((int)Type);
}
