namespace Ordovan.GameLogic.RedPoint;

/// <summary>Whether the player can create another army.</summary>
public sealed class ArmyRedPoint() : NotifiedRedPoint(RedPointType.RED_TYPE_ARMY, S2C_NOTIFY_TYPE.NEW_NOTIFY_ARMY);

/// <summary>Whether there are unread battle reports, and how many.</summary>
public sealed class BattleReportRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_BATTLEREPORT)
{
    public override void Init() => Follow(RolePropertyManager.UNREAD_REPORT_NUM);

    protected override bool IsOn()
    {
        RedNum = API.Role.UnreadReportAmount;
        return RedNum > 0;
    }
}
