namespace Ordovan.GameLogic.Service;

/// <summary>
/// The place that was attacked last among those of the player's alliance and its members, with its walls and guards.
/// </summary>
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
            if (isOver && mGuildNoticeData is { } last && (last.nPosX != alarm.X || last.nPosY != alarm.Y))
                return;
            mGuildNoticeData = new(alarm);
            SendNoticeChangeEvent();
        });
        Receive<TileDetails>(MapAnswers.SC_SUB_MSG_GRID_INFO, details => OnRecivedTileInfo(new(details)));
    }

    public void SendNoticeChangeEvent() =>
        API.Event.Send(EventDefine.AllianceNotice_Change, VarStores.Of(mGuildNoticeData));

    /// <summary>
    /// Updates the notice if the player looks at the attacked place and its walls are weaker or its guards fewer than
    /// before.
    /// </summary>
    void OnRecivedTileInfo(TileDetailInfo detail)
    {
        if (mGuildNoticeData is not { } notice || detail.ServerX != notice.nPosX || detail.ServerY != notice.nPosY)
            return;
        if (detail.Walls >= notice.nCurDur && detail.Guards >= notice.nCurGuard)
            return;
        notice.nCurDur = detail.Walls;
        notice.nMaxDur = detail.FullWalls;
        notice.nCurGuard = detail.Guards;
        notice.nMaxGuard = detail.AllGuards;
        notice.lLastUpdateTime = GameTime.GetServerTimestamp;
        SendNoticeChangeEvent();
    }
}
