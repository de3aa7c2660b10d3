namespace Ordovan.GameLogic.Service;

/// <summary>The durability and the guards of an attacked place.</summary>
public sealed class GuildNoticeData
{
    const float Percent = 100;

    public int nPosX;
    public int nPosY;

    /// <summary>
    /// Not in use: the type of the great treasure. Always 0, because the server doesn't report attacks on
    /// treasures.
    /// </summary>
    public int nsubCityType;

    /// <summary>The last known health of the walls.</summary>
    public int nCurDur;

    /// <summary>The health of undamaged walls.</summary>
    public int nMaxDur;

    /// <summary>
    /// The number of guarding armies that are left. Always 0 for alliance buildings, which have no guards.
    /// </summary>
    public int nCurGuard;

    /// <summary>The number of guarding armies when none of them is beaten.</summary>
    public int nMaxGuard;
    public CityType cityType;

    /// <summary>The durability at the time of the notice, as a fraction of its maximum.</summary>
    public float fdurPercent;

    /// <summary>The guards at the time of the notice, as a fraction of their maximum.</summary>
    public float fguardPercent;

    /// <summary>The name of the attacked place.</summary>
    public string strNickName = "";

    /// <summary>The time at which the values last changed, in server time.</summary>
    public long lLastUpdateTime;

    public GuildNoticeData(AttackAlarm alarm)
    {
        nPosX = alarm.X;
        nPosY = alarm.Y;
        cityType = alarm.Kind;
        fdurPercent = alarm.WallsPercent / Percent;
        fguardPercent = alarm.GuardsPercent / Percent;
        nCurDur = alarm.Walls;
        nMaxDur = alarm.FullWalls;
        nCurGuard = alarm.Guards;
        nMaxGuard = alarm.FullGuards;
        nsubCityType = alarm.TreasureKind;
        lLastUpdateTime = GameTime.GetServerTimestamp;
        strNickName = GetName(alarm);
    }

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
