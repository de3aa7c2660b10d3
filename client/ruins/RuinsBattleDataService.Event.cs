using IslandPhase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;
using IslandPlayer = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

namespace Ordovan.GameLogic.Service;

// The special event that is taking place for the player. It is sent to all listeners once a second.
public sealed partial class RuinsBattleDataService
{
    /// <summary>The special events for the player, with their phases.</summary>
    public enum BATTLE_MODEL_STATUS
    {
        /// <summary>No special event is taking place.</summary>
        RUINS_NONE,

        /// <summary>The last day of the first era, for players who have reached <see cref="CountdownLevel"/>.</summary>
        BATTLE,

        /// <summary>The ruins open soon.</summary>
        RUINS_PREPARE,

        /// <summary>The ruins are open.</summary>
        RUINS_BEGIN,

        /// <summary>The ruins have closed for today.</summary>
        RUINS_END,

        /// <summary>Scouts can leave for treasure in the west today.</summary>
        AMERICA_BEGIN,

        /// <summary>Scouts can leave for treasure in the south today.</summary>
        OCEANIA_BEGIN,

        /// <summary>The battle on the island is announced.</summary>
        ISLAND_PREPARE,

        /// <summary>The time in which the player can move to the island.</summary>
        ISLAND_ENTER,

        /// <summary>The time before the battle on the island. The player is already there.</summary>
        ISLAND_ENTERED,

        /// <summary>The battle on the island has begun, and the player takes part.</summary>
        ISLAND_BEGIN,

        /// <summary>The battle on the island has begun without the player.</summary>
        ISLAND_EXPIRED,

        /// <summary>The player has left the battle on the island early, or was sent home after a defeat.</summary>
        ISLAND_GIVEUP,

        /// <summary>The battle on the island is over.</summary>
        ISLAND_END,
    }

    /// <summary>The level from which players see the countdown to the end of the first era.</summary>
    const int CountdownLevel = 10;

    /// <summary>The special event that is taking place, and its phase.</summary>
    public BATTLE_MODEL_STATUS mRuinStatus => GetBattleModelStatus(out _);

    void OnUpdateTimerEvent(VarStore? varStore)
    {
        var currentEvent = GetBattleModelStatus(out var secondsLeft);
        var status = new SpecialEventStatus(
            currentEvent,
            secondsLeft,
            mCityWar,
            myName,
            myUID,
            myNum,
            otherName,
            otherUID,
            otherNum
        );
        API.Event.Send(EventDefine.RuinsBattleOpenEvent, VarStores.Of(status));
    }

    /// <summary>Returns the special event that is taking place for the player.</summary>
    /// <param name="stateLeftTime">Seconds until the event enters its next phase. Without meaning during a treasure
    /// hunt.</param>
    public BATTLE_MODEL_STATUS GetBattleModelStatus(out long stateLeftTime)
    {
        var now = GameTime.GetServerTimestamp;
        var playerState = API.Role.IslandSurviveState;
        if (playerState == IslandPlayer.ISP_DROP)
        {
            stateLeftTime = API.Role.IslandSurviveGiveUpTime - now;
            return BATTLE_MODEL_STATUS.ISLAND_GIVEUP;
        }
        var hasEntered = playerState == IslandPlayer.ISP_ENTER;
        stateLeftTime = mIslandSurviveBeginTime - now;
        switch (mIslandSurviveState)
        {
            case IslandPhase.IS_PREPARE:
                return BATTLE_MODEL_STATUS.ISLAND_PREPARE;
            case IslandPhase.IS_ENTER:
                return hasEntered ? BATTLE_MODEL_STATUS.ISLAND_ENTERED : BATTLE_MODEL_STATUS.ISLAND_ENTER;
            case IslandPhase.IS_BEGIN:
                return hasEntered ? BATTLE_MODEL_STATUS.ISLAND_BEGIN : BATTLE_MODEL_STATUS.ISLAND_EXPIRED;
            case IslandPhase.IS_END:
                return BATTLE_MODEL_STATUS.ISLAND_END;
        }
        var ruins = GetRuinsStatus(out stateLeftTime);
        var hasReturned = ruins == BATTLE_MODEL_STATUS.RUINS_BEGIN && API.Role.IsInRuinsVal == 0 && !CanStillJoin;
        if (ruins is not (BATTLE_MODEL_STATUS.RUINS_NONE or BATTLE_MODEL_STATUS.RUINS_END) && !hasReturned)
            return ruins;
        // The player can't fight in the ruins now, so show a treasure hunt if there is one.
        var hunt = GetTreasureHuntMode();
        return hunt == BATTLE_MODEL_STATUS.RUINS_NONE ? ruins : hunt;
    }

    /// <summary>
    /// Returns the state of the ruins. On the last day of the first era, returns <c>BATTLE</c> instead, if the player
    /// has reached the level for the countdown.
    /// </summary>
    public static BATTLE_MODEL_STATUS GetRuinsStatus(out long stateLeftTime)
    {
        stateLeftTime = 0;
        if (API.DataService.Running<WorldTrendDataService>() is not { } era)
            return BATTLE_MODEL_STATUS.RUINS_NONE;
        if ((int)era.CurAgeId >= RuinsHours.FirstEra)
            return GetRuinsPhase(
                API.Text.GetGameConfigString(RuinsHours.Setting),
                GameTime.PassedTodaySeconds,
                out stateLeftTime
            );
        var remainingSeconds = era.CurAgeEnd - GameTime.GetServerTimestamp;
        if (!era.InPeaceWorld() || remainingSeconds is < 1 or >= ServerDays.Seconds || API.Role.Level < CountdownLevel)
            return BATTLE_MODEL_STATUS.RUINS_NONE;
        stateLeftTime = remainingSeconds;
        return BATTLE_MODEL_STATUS.BATTLE;
    }

    /// <summary>Returns the phase of the ruins at a time of the day.</summary>
    /// <param name="windows">The start and end times of both openings of the day.</param>
    public static BATTLE_MODEL_STATUS GetRuinsPhase(string windows, long secondOfDay, out long remainingSeconds) =>
        RuinsHours.At(windows, secondOfDay, out remainingSeconds) switch
        {
            RuinsPhase.Soon => BATTLE_MODEL_STATUS.RUINS_PREPARE,
            RuinsPhase.Open => BATTLE_MODEL_STATUS.RUINS_BEGIN,
            RuinsPhase.Over => BATTLE_MODEL_STATUS.RUINS_END,
            _ => BATTLE_MODEL_STATUS.RUINS_NONE,
        };

    /// <summary>Returns the treasure hunt that takes place for the player today, or <c>RUINS_NONE</c>.</summary>
    public static BATTLE_MODEL_STATUS GetTreasureHuntMode()
    {
        if (CanSendScouts(HuntDays.SouthSetting, API.Role.TTP_Count))
            return BATTLE_MODEL_STATUS.OCEANIA_BEGIN;
        return CanSendScouts(HuntDays.WestSetting, API.Role.TWW_Count)
            ? BATTLE_MODEL_STATUS.AMERICA_BEGIN
            : BATTLE_MODEL_STATUS.RUINS_NONE;

        static bool CanSendScouts(string setting, int remainingHunts) =>
            HuntDays.CanSendScouts(API.Text.GetGameConfigString(setting), remainingHunts, GameTime.GetLocalDataTime);
    }
}
