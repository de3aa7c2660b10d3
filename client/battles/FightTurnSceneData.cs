namespace Ordovan.GameLogic.UI;

/// <summary>
/// The way back from a battle: which window opens afterwards, and where the player returns to. It is passed along with
/// a report through its windows and the battle.
/// </summary>
public sealed record FightTurnSceneData(
    FightTurnSceneData.OpenType mOpenType = FightTurnSceneData.OpenType.None,
    FightTurnSceneData.ReportFrom mReportFrom = default
)
{
    /// <summary>The scene to which the player returns after the battle.</summary>
    public enum TurnType
    {
        None = 0,

        /// <summary>The player returns to a city.</summary>
        InnerCity = 1,

        /// <summary>The player returns to a place on the world map.</summary>
        MainScene = 2,
    }

    /// <summary>The window that opens after the battle.</summary>
    public enum OpenType
    {
        /// <summary>No window opens after the battle.</summary>
        None = 0,

        /// <summary>The overview of the battle report opens.</summary>
        OverView = 1,

        /// <summary>The list of battle reports opens.</summary>
        ReportPanel = 2,

        /// <summary>The window of the challenge that was fought opens, such as the hero challenge.</summary>
        GeneralChallenge = 3,

        /// <summary>
        /// The list of battle reports opens, which the player had opened from the formation challenge.
        /// </summary>
        FormationChallenge = 4,
    }

    /// <summary>The place where the player opened the battle or its report.</summary>
    public enum ReportFrom
    {
        /// <summary>The player opened the report from the list of battle reports.</summary>
        Report_Table = 0,

        /// <summary>The player opened the report from a chat message.</summary>
        World_Chat = 1,

        /// <summary>The player opened the list of reports with the button on the main screen.</summary>
        MainPanel = 2,

        /// <summary>The player clicked the card that appears on the main screen after a fight.</summary>
        MainTips = 3,

        /// <summary>Not in use: the battle has just taken place.</summary>
        BattleOver = 4,

        /// <summary>The player opened the report from the window with the alliance's battles.</summary>
        AliBattle = 5,

        /// <summary>The battle took place in the arena.</summary>
        ArenaBattle = 6,

        /// <summary>The battle is part of a tutorial.</summary>
        GuideBattle = 7,

        /// <summary>
        /// The report opened by itself, because the player didn't win a fight in the city, such as a challenge.
        /// </summary>
        InnerCity = 8,

        /// <summary>
        /// The battle was replayed right after a fight in the city, such as a challenge, or the player opened its
        /// report from the window of the hero challenge.
        /// </summary>
        GeneralChallenge = 9,

        /// <summary>The player opened the report from the window of the formation challenge.</summary>
        FormationChallenge = 10,
    }

    /// <summary>Creates the way back to a city, with the position that its camera then shows.</summary>
    public FightTurnSceneData(
        OpenType openType,
        ReportFrom reportFrom,
        string cityUID,
        Vector3 cameraPos,
        string uisvrname
    )
        : this(openType, reportFrom)
    {
        mTurnType = TurnType.InnerCity;
        mCityUID = cityUID;
        mInnerCityCameraPos = cameraPos;
        UISvrName = uisvrname;
    }

    /// <summary>Creates the way back to a place on the world map.</summary>
    public FightTurnSceneData(OpenType openType, ReportFrom reportFrom, Vector3 mainScenePos, string uisvrname)
        : this(openType, reportFrom)
    {
        mTurnType = TurnType.MainScene;
        mMainScenePos = new(mainScenePos.X, mainScenePos.Y);
        UISvrName = uisvrname;
    }

    /// <summary>
    /// Creates the way back for the reports of a challenge. It leads to the city if the player opens the reports there.
    /// </summary>
    public static FightTurnSceneData OfChallenge(OpenType openType, ReportFrom reportFrom) =>
        API.Scene.CurSceneType == SceneType.MainCityScene && MainCitySceneService.Shown is { } city
            ? new(openType, reportFrom, city.CityUID, default, "")
            : new(openType, reportFrom);

    public TurnType mTurnType { get; }

    /// <summary>The city to which the player returns; empty for none.</summary>
    public string mCityUID { get; } = "";
    public Vector3 mInnerCityCameraPos { get; }

    /// <summary>The place on the world map to which the player returns.</summary>
    public Vector2 mMainScenePos { get; }

    /// <summary>The window that opens in the city, or empty for none.</summary>
    public string UISvrName { get; } = "";

    /// <summary>The kind of challenge whose window opens in the city, or null.</summary>
    public ChallengeType? Challenge { get; init; }

    /// <summary>
    /// Takes the player back to where they came from, or otherwise to the world map, so that they never stay on the
    /// battlefield.
    /// </summary>
    public static void LeaveFight(FightTurnSceneData? returnScene)
    {
        if (returnScene?.DoTurnScene() != true && API.Scene.CurSceneType == SceneType.FightScene)
            API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
    }

    /// <summary>
    /// Switches to the previous scene. Returns false when the player is already there, or there is none.
    /// </summary>
    public bool DoTurnScene()
    {
        LogHelper.Log("FightTurnSceneData.DoTurnScene TurnSceneType: ", mTurnType);
        switch (mTurnType)
        {
            case TurnType.MainScene when API.Scene.CurSceneType != SceneType.MainScene:
                API.CommonUI.GotoWorldScene((int)mMainScenePos.X, (int)mMainScenePos.Y);
                return true;
            case TurnType.InnerCity when API.Scene.CurSceneType != SceneType.MainCityScene:
                API.CommonUI.GotoCityScene(mCityUID, mCityUID == API.Role.MainCityUID, mInnerCityCameraPos, _ =>
                {
                    if (UISvrName.Length > 0)
                        API.UIService.Open(UISvrName);
                    // Don't reopen the challenge after the day's last try, because there is nothing left to do in it.
                    if (
                        Challenge is { } challenge
                        && API.DataService.Running<ChallengeDataService>() is { } challenges
                        && challenges.HasTries(challenge)
                    )
                        challenges.OpenChallenge(challenge);
                });
                return true;
            default:
                return false;
        }
    }
}
