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
    public enum TurnType
    {
        None = 0,
        InnerCity = 1,
        MainScene = 2,
    }

    public enum OpenType
    {
        None = 0,
        OverView = 1,
        ReportPanel = 2,
        GeneralChallenge = 3,
        FormationChallenge = 4,
    }

    public enum ReportFrom
    {
        Report_Table = 0,
        World_Chat = 1,
        MainPanel = 2,
        MainTips = 3,
        BattleOver = 4,
        AliBattle = 5,
        ArenaBattle = 6,
        GuideBattle = 7,
        InnerCity = 8,
        GeneralChallenge = 9,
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
    public string mCityUID { get; } = "";
    public Vector3 mInnerCityCameraPos { get; }
    public Vector2 mMainScenePos { get; }

    /// <summary>The window that opens in the city, or empty for none.</summary>
    public string UISvrName { get; } = "";

    /// <summary>The kind of challenge whose window opens in the city; 0 for none.</summary>
    public int Challenge { get; init; }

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
                        Challenge > 0
                        && API.DataService.Running<ChallengeDataService>() is { } challenges
                        && challenges.HasAttempts(Challenge)
                    )
                        challenges.OpenChallenge(Challenge);
                });
                return true;
            default:
                return false;
        }
    }
}
