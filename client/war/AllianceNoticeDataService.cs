namespace Ordovan.GameLogic.Service;

/// <summary>The place of the player's alliance that was attacked last, with its durability and guards.</summary>
public sealed class AllianceNoticeDataService : BaseService
{
    /// <summary>The last attacked place, or null if there was none yet.</summary>
    public GuildNoticeData? mGuildNoticeData { get; private set; }

    protected override void OnStart(VarStore? varStore)
    {
        Receive<AttackAlarm>(SCMsg.NOTICE_COM_GUILD_NOTCE, alarm =>
        {
            // Ignore the end of an alarm if the notice on show is about another place.
            var isOver = alarm.FullWalls == 0;
            if (isOver && mGuildNoticeData is { } last && (last.nPosX, last.nPosY) != (alarm.X, alarm.Y))
                return;
            mGuildNoticeData = new(alarm);
            SendNoticeChangeEvent();
        });
        Receive<TileDetails>(MapAnswers.SC_SUB_MSG_GRID_INFO, details => OnRecivedTileInfo(new(details)));
    }

    public void SendNoticeChangeEvent() =>
        API.Event.Send(EventDefine.AllianceNotice_Change, VarStores.Of(mGuildNoticeData));

    /// <summary>
    /// Updates the notice if the player looks at the attacked place and its durability or guards have dropped.
    /// </summary>
    void OnRecivedTileInfo(TileDetailInfo detail)
    {
        if (mGuildNoticeData is not { } notice || (detail.ServerX, detail.ServerY) != (notice.nPosX, notice.nPosY))
            return;
        if (detail.nBuildCurValue >= notice.nCurDur && detail.nGuardLeaveCount >= notice.nCurGuard)
            return;
        notice.nCurDur = detail.nBuildCurValue;
        notice.nMaxDur = detail.nBuildTotalValue;
        notice.nCurGuard = detail.nGuardLeaveCount;
        notice.nMaxGuard = detail.nDefendersCount;
        notice.lLastUpdateTime = GameTime.GetServerTimestamp;
        SendNoticeChangeEvent();
    }
}

/// <summary>The durability and the guards of an attacked place.</summary>
public sealed class GuildNoticeData
{
    const float Percent = 100;

    public int nPosX;
    public int nPosY;
    public int nsubCityType;
    public int nCurDur;
    public int nMaxDur;
    public int nCurGuard;
    public int nMaxGuard;
    public CityType cityType;

    /// <summary>The durability at the time of the notice, as a fraction of its maximum.</summary>
    public float fdurPercent;

    /// <summary>The guards at the time of the notice, as a fraction of their maximum.</summary>
    public float fguardPercent;

    public string strNickName = "";

    /// <summary>When the values last changed, in server time.</summary>
    public long lLastUpdateTime;

    public GuildNoticeData(AttackAlarm alarm)
    {
        nPosX = alarm.X;
        nPosY = alarm.Y;
        cityType = (CityType)alarm.Kind;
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
        if ((CityType)alarm.Kind == CityType.CONF_CITY_TYPE_BIG_TREASURE)
            return API.Text.GetUIString("BigTreasure_" + alarm.TreasureKind);
        // A name such as "area_12" stands for the town of that region.
        if (alarm.Name.Split('_') is not ["area", var area])
            return API.ChatDataTool.ProcessBuildName(alarm.Name);
        var town = Tables.Get<WorldAreaSerializer>()?.GeTrueNameById(Tolerant.Int(area)) ?? "";
        return API.Text.GetRegionString(town);
    }
}
