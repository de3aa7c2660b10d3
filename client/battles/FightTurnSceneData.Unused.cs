namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use, except for <see cref="ReportFrom"/>: the way back from a battle. <see cref="FightSceneService.Leave"/>
/// takes the player back.
/// </summary>
public sealed partial record FightTurnSceneData(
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

    public TurnType mTurnType { get; }

    /// <summary>The city to which the player returns; empty for none.</summary>
    public string mCityUID { get; } = "";
    public Vector3 mInnerCityCameraPos { get; }

    /// <summary>The place on the world map to which the player returns.</summary>
    public Vector2 mMainScenePos { get; }

    /// <summary>The window that opens in the city, or empty for none.</summary>
    public string UISvrName { get; } = "";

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
                });
                return true;
            default:
                return false;
        }
    }
}
