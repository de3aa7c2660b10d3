namespace Ordovan.GameLogic.Service;

/// <summary>The place of the player's alliance that was attacked last, with its durability and guards.</summary>
public sealed class AllianceNoticeDataService : BaseService
{
    const int First = 3;

    /// <summary>The last attacked place, or null if there was none yet.</summary>
    public GuildNoticeData? mGuildNoticeData { get; private set; }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(SCMsg.NOTICE_COM_GUILD_NOTCE, args =>
        {
            var notice = new GuildNoticeData(args, First);
            // A maximum durability of 0 means that the place has fallen. Ignore this if the notice on show is about
            // another place.
            if (
                notice.nMaxDur == 0
                && mGuildNoticeData is { } last
                && (last.nPosX, last.nPosY) != (notice.nPosX, notice.nPosY)
            )
                return;
            mGuildNoticeData = notice;
            SendNoticeChangeEvent();
        });
        Receive<TileDetails>(MapAnswers.SC_SUB_MSG_GRID_INFO, details => OnRecivedTileInfo(new(details)));
        return true;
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
    const int BigTreasure = 60;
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

    public GuildNoticeData(VarStore args, int p)
    {
        (nPosX, nPosY, cityType) = (args.GetInt(p), args.GetInt(p + 1), (CityType)args.GetInt(p + 2));
        (fdurPercent, fguardPercent) = (args.GetInt(p + 3) / Percent, args.GetInt(p + 4) / Percent);
        (nCurDur, nMaxDur, nCurGuard, nMaxGuard, nsubCityType) = (
            args.GetInt(p + 5),
            args.GetInt(p + 6),
            args.GetInt(p + 7),
            args.GetInt(p + 8),
            args.GetInt(p + 9)
        );
        lLastUpdateTime = GameTime.GetServerTimestamp;
        if ((int)cityType == BigTreasure)
            strNickName = API.Text.GetUIString("BigTreasure_" + nsubCityType);
        // A name such as "area_12" stands for the town of that region.
        else if (args.GetWideStr(p + 10) is var name && name.Split('_') is not ["area", var area])
            strNickName = API.ChatDataTool.ProcessBuildName(name);
        else if (Tables.Get<WorldAreaSerializer>() is { } areas)
            strNickName = API.Text.GetRegionString(areas.GeTrueNameById(Tolerant.Int(area)));
    }
}
