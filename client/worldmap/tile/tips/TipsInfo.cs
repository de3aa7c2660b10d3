namespace Ordovan.GameLogic.UI;

/// <summary>A line about a tile. Its row of "RedeployTips" has the colours and the usual sign.</summary>
/// <param name="Standby">Stands before the value, in the place of the row's own name.</param>
/// <param name="Until">A time that is counted down to, in place of the value.</param>
public sealed record TipsInfo(RedeployTipsStyle.TipsInfoType Type, string Value = "", string Standby = "", long Until = 0)
{
    public RedeployTipsInfo? mTipsInfo => API.Serial.GetSerializer<RedeployTipsSerializer>()?.GetRedeployTipsInfo((int)Type);
}
