namespace Ordovan.GameLogic.Service;

/// <summary>The place of the player's alliance that was attacked last, and how it stands.</summary>
public sealed class AllianceNoticeDataService : BaseService
{
    const int First = 3;

    /// <summary>Null as long as there was none.</summary>
    public GuildNoticeData? mGuildNoticeData { get; private set; }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Receive(SCMsg.NOTICE_COM_GUILD_NOTCE, args =>
        {
            var notice = new GuildNoticeData(args, First);
            // That one place has fallen says nothing about another, which is still fought for.
            if (notice.nMaxDur == 0 && mGuildNoticeData is { } last && (last.nPosX, last.nPosY) != (notice.nPosX, notice.nPosY)) return;
            mGuildNoticeData = notice;
            SendNoticeChangeEvent();
        });
        Receive(MapAnswers.SC_SUB_MSG_GRID_INFO, args =>
        {
            if (mGuildNoticeData is null) return;
            var (message, p) = ((VarStore?)args, First);
            OnRecivedTileInfo(new(ref message, ref p));
        });
        return true;
    }

    public void SendNoticeChangeEvent() => API.Event.Send(EventDefine.AllianceNotice_Change, VarStores.Of(mGuildNoticeData));

    /// <summary>Whoever looks at the place sees how it falls.</summary>
    void OnRecivedTileInfo(TileDetailInfo detail)
    {
        if (mGuildNoticeData is not { } notice || (detail.ServerX, detail.ServerY) != (notice.nPosX, notice.nPosY)) return;
        if (detail.nBuildCurValue >= notice.nCurDur && detail.nGuardLeaveCount >= notice.nCurGuard) return;
        (notice.nCurDur, notice.nMaxDur, notice.nCurGuard, notice.nMaxGuard) =
            (detail.nBuildCurValue, detail.nBuildTotalValue, detail.nGuardLeaveCount, detail.nDefendersCount);
        notice.lLastUpdateTime = GameTime.GetServerTimestamp;
        SendNoticeChangeEvent();
    }
}

/// <summary>How an attacked place stands.</summary>
public sealed class GuildNoticeData
{
    const int BigTreasure = 60;
    const float Percent = 100;

    public int nPosX, nPosY, nsubCityType, nCurDur, nMaxDur, nCurGuard, nMaxGuard;
    public CityType cityType;
    /// <summary>Parts of 1, as they were at the beginning.</summary>
    public float fdurPercent, fguardPercent;
    public string strNickName = "";
    /// <summary>On the server's clock.</summary>
    public long lLastUpdateTime;

    public GuildNoticeData(VarStore args, int p)
    {
        (nPosX, nPosY, cityType) = (args.GetInt(p), args.GetInt(p + 1), (CityType)args.GetInt(p + 2));
        (fdurPercent, fguardPercent) = (args.GetInt(p + 3) / Percent, args.GetInt(p + 4) / Percent);
        (nCurDur, nMaxDur, nCurGuard, nMaxGuard, nsubCityType) =
            (args.GetInt(p + 5), args.GetInt(p + 6), args.GetInt(p + 7), args.GetInt(p + 8), args.GetInt(p + 9));
        lLastUpdateTime = GameTime.GetServerTimestamp;
        if ((int)cityType == BigTreasure) strNickName = API.Text.GetUIString("BigTreasure_" + nsubCityType);
        // Its name, or the area whose town it is.
        else if (args.GetWideStr(p + 10) is var name && name.Split('_') is not ["area", var area]) strNickName = API.ChatDataTool.ProcessBuildName(name);
        else if (API.Serial.GetSerializer<WorldAreaSerializer>() is { } areas) strNickName = API.Text.GetRegionString(areas.GeTrueNameById(Tolerant.Int(area)));
    }
}
