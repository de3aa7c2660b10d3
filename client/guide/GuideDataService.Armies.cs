namespace Ordovan.GameLogic.Service;

// Armies that the tutorial shows on the map. A step without the name of a battle places an army. A step with the name
// of a battle makes the army march, and shows the battle when it arrives. All positions are relative to the player's
// main city.
public sealed partial class GuideDataService
{
    const string ForeignArmy = "1";

    /// <summary>
    /// The seconds until an army leaves if it should only stand on the map. This is longer than any tutorial.
    /// </summary>
    const long NeverSeconds = 1_000_000;

    // Numbers in this range in a step's list of soldiers aren't soldiers but a march style, whose figure leads the
    // army.
    const int FirstStyle = 300;
    const int LastStyle = 399;

    /// <summary>The armies by their starting position.</summary>
    readonly Dictionary<Vector2, (MarchObject March, MarchInfo Info)> mMarchObjList = [];

    readonly Dictionary<Vector2, bool> mMarchStyles = [];
    MarchInfo? marching;

    void OnCreateArmy(GuidestepInfo step)
    {
        if (API.Scene.CurSceneType != SceneType.MainScene || WorldMapManager.Instance.TileMap is not { } map)
            PerformGuide();
        else if (step.PanelName.Length == 0)
        {
            if (GetSoldierTypes(step) is not { } soldiers)
            {
                LogHelper.LogWarning("guideStepInfo.GuideValue is error by index = ", step.Index);
                OnEndGuide();
                return;
            }
            PlaceArmy(
                map,
                step,
                goal: step.Size,
                departure: GameTime.GetServerTimestamp + NeverSeconds,
                marchSeconds: 1,
                soldiers,
                isForeign: step.ButtonPath == ForeignArmy
            );
            PerformGuide();
        }
        else
            MarchArmy(map, step);
    }

    /// <summary>
    /// Returns the kinds of soldiers in an army, or null if the step's list is invalid. A step lists either three kinds
    /// or five. Of five, the fourth is only used for eastern cities, and the fifth for western ones.
    /// </summary>
    static GameDefine.SoldierType[]? GetSoldierTypes(GuidestepInfo step) =>
        step
            .GuideValue.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static type => (GameDefine.SoldierType)Tolerant.Int(type))
            .ToArray() switch
        {
            [_, _, _] usual => usual,
            [var first, var second, var third, var east, var west] => [first, second, third, IsWestern ? west : east],
            _ => null,
        };

    /// <summary>Whether the player's city looks western.</summary>
    static bool IsWestern => Role.InnerCityStyle == 0;

    /// <summary>
    /// Returns whether the soldiers look western. They match the player's city, unless the step sets the look for each
    /// kind of city, like "Asia;Euro".
    /// </summary>
    static bool LooksWestern(GuidestepInfo step)
    {
        if (step.Desc.Split(';') is not [var lookInEasternCity, var lookInWesternCity])
            return IsWestern;
        return IsWestern ? lookInWesternCity == "Euro" : lookInEasternCity != "Asia";
    }

    void MarchArmy(TileMap map, GuidestepInfo step)
    {
        if (!mMarchObjList.TryGetValue(step.Pos, out var army))
        {
            LogHelper.LogWarning("MarchObject is NULL by pos = ", step.Pos);
            PerformGuide();
            return;
        }
        PlaceArmy(
            map,
            step,
            goal: Tolerant.Vector2(step.GuideValue),
            departure: GameTime.GetServerTimestamp,
            marchSeconds: Math.Max(1, Tolerant.Int(step.ButtonPath)),
            army.Info.soldierTypes,
            isForeign: army.Info.relation != MarchInfo.Relation.REL_TYPE_MINE
        );
        marching = mMarchObjList[step.Pos].Info;
        if (mMarchObjList[step.Pos].March.follow is { } figures)
            WorldMapManager.Instance.Follow(figures.Transform);
        API.Sound.PlayUIAudio("UI_Procession");
    }

    /// <summary>Places an army at the position of the step, and removes the army that was there before.</summary>
    /// <param name="departure">The server time at which the army leaves for its goal, in seconds since 1970.</param>
    void PlaceArmy(
        TileMap map,
        GuidestepInfo step,
        Vector2 goal,
        long departure,
        int marchSeconds,
        GameDefine.SoldierType[] soldiers,
        bool isForeign
    )
    {
        if (mMarchObjList.Remove(step.Pos, out var former))
            former.March.Destroy();
        if (step.PanelName.Length == 0)
            mMarchStyles[step.Pos] = LooksWestern(step);
        var home = API.Role.MainCityPos;
        var from = new Vector2(home.x, home.y) + step.Pos;
        var to = new Vector2(home.x, home.y) + goal;
        var style = soldiers
            .Select(static kind => (int)kind)
            .FirstOrDefault(static kind => kind is >= FirstStyle and <= LastStyle);
        var info = new MarchInfo
        {
            marchStyleID = (short)style,
            marchStyleLv = (short)(style > 0 ? 1 : 0),
            isLeaderWorking = style > 0,
            uniqueId = $"GuideArmy_{step.Index}",
            startDataPos = from,
            endDataPos = to,
            points = [from, to],
            soldierTypes = soldiers,
            isEuropean = mMarchStyles.GetValueOrDefault(step.Pos, true),
            line =
                step.PanelName.Length == 0 ? ""
                : marchSeconds == 1 ? "RedArrow"
                : "GreenArrow",
            relation = isForeign ? MarchInfo.Relation.REL_TYPE_ENEMY : MarchInfo.Relation.REL_TYPE_MINE,
        };
        info.times.AddRange([departure, departure + marchSeconds]);
        mMarchObjList[step.Pos] = (new(info, map), info);
    }

    /// <summary>Starts the battle of the step once the army has arrived, or if the player has left the map.</summary>
    void WaitForArmy(GuidestepInfo step)
    {
        if (
            marching is not null
            && API.Scene.CurSceneType == SceneType.MainScene
            && GameTime.GetServerTimestamp < marching.endTime
        )
            return;
        marching = null;
        ClearCreatArmy();
        var words = Tables.Get<DGuideBattleDialogSer>()?.GetData(step.PanelName, API.Role.InnerCityStyle);
        if (!PreparedBattle.Show(new LocalSecretMsg().LoadGuideDataFile(step.PanelName), words))
            LogHelper.LogError("LoadGuideDataFile is NULL at id =", mGuideID, "...index = ", step.Index);
        PerformGuide();
    }

    void ClearCreatArmy()
    {
        foreach (var (army, _) in mMarchObjList.Values)
            if (army.gameObject.Alive)
                army.Destroy();
        mMarchObjList.Clear();
    }
}
