namespace Ordovan.GameLogic.Service;

/// <summary>The walls and the guards of an attacked place.</summary>
public sealed partial class GuildNoticeData(AttackAlarm alarm)
{
    public int nPosX => alarm.X;
    public int nPosY => alarm.Y;

    /// <summary>The last known health of the walls.</summary>
    public int nCurDur = alarm.Walls;

    /// <summary>The health of undamaged walls.</summary>
    public int nMaxDur = alarm.FullWalls;

    /// <summary>
    /// The number of guarding armies that are left. Always 0 for alliance buildings, which have no guards.
    /// </summary>
    public int nCurGuard = alarm.Guards;

    /// <summary>The number of guarding armies when none of them is beaten.</summary>
    public int nMaxGuard = alarm.FullGuards;

    /// <summary>The name of the attacked place.</summary>
    public string strNickName { get; } = GetName(alarm);

    /// <summary>The time at which the values last changed, in server time.</summary>
    public long lLastUpdateTime = GameTime.GetServerTimestamp;

    static string GetName(AttackAlarm alarm)
    {
        if (alarm.Kind == CityType.CONF_CITY_TYPE_BIG_TREASURE)
            return API.Text.GetUIString("BigTreasure_" + alarm.TreasureKind);
        // A name such as "area_12" stands for the town of that area.
        if (alarm.Name.Split('_') is not ["area", var areaId])
            return API.ChatDataTool.ProcessBuildName(alarm.Name);
        var town = Tables.Get<WorldAreaSerializer>()?.GeTrueNameById(Tolerant.Int(areaId)) ?? "";
        return API.Text.GetRegionString(town);
    }
}
