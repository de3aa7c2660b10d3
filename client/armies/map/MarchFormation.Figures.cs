using SoldierType = Ordovan.Launch.Define.GameDefine.SoldierType;

namespace Ordovan.GameLogic.Scene.World;

// The figures that represent an army, and their places in the formation.
sealed partial class MarchFormation
{
    // The layout of the blocks, which stand one behind the other, and of the leader in front of them.
    const float FirstBlockX = 0.2f;
    const float LeaderX = 0.55f;

    /// <summary>The depth of a block on foot.</summary>
    const float SmallLine = 0.26923078f;

    /// <summary>The depth of a mounted block.</summary>
    const float BigLine = 0.35f;

    /// <summary>The width of a block.</summary>
    const float ColLen = 0.85f;

    // The largest number of soldiers side by side in a block: on foot, and mounted.
    const int SMALL_SOLDIER_COUNT = 7;
    const int BIG_SOLDIER_COUNT = 4;

    const int MaxBlocks = 3;
    const int DefaultStyle = 300;

    void AddBlocks(int otherMarches)
    {
        var x = FirstBlockX;
        foreach (var type in march.soldierTypes.Take(otherMarches >= CrowdedMap ? 1 : MaxBlocks))
        {
            if (
                type
                is not (
                    SoldierType.SOLDIER_TYPE_FOOTMAN
                    or SoldierType.SOLDIER_TYPE_ARCHER
                    or SoldierType.SOLDIER_TYPE_RIDER
                )
            )
                continue;
            var areRiders = type == SoldierType.SOLDIER_TYPE_RIDER;
            AddBlock(type, x, GetFigureCount(otherMarches, areRiders));
            x -= areRiders ? BigLine : SmallLine;
        }
        if (!API.Setting.SimpleMarchStyle && otherMarches < CrowdedMap)
            AddLeader();
    }

    static int GetFigureCount(int otherMarches, bool areRiders)
    {
        if (otherMarches >= CrowdedMap)
            return 1;
        if (otherMarches >= ManyMarches)
            return 2;
        return areRiders ? BIG_SOLDIER_COUNT : SMALL_SOLDIER_COUNT;
    }

    SceneObject? AddDust()
    {
        if (
            Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectsUIPath + "Effect_Army_OnRoad2_1")
            is not { } template
        )
            return null;
        var dust = Helper.Asset.Instantiate(template) as SceneObject;
        dust?.Transform.SetParent(root.Transform, keepWorld: false);
        return dust;
    }

    /// <summary>
    /// Adds the figures of a beaten army: one soldier of each type, without the figure of the march style.
    /// </summary>
    void AddBeaten()
    {
        var x = SmallLine;
        foreach (var (i, type) in march.soldierTypes.Take(MaxBlocks).Index())
        {
            var depth = type == SoldierType.SOLDIER_TYPE_RIDER ? BigLine : SmallLine;
            x += i == 0 ? depth : -depth;
            AddFigure(
                new(IsOwn, type, isEuropean, root.Transform, FigureSize),
                new(x, (1 - i) * ColLen / SMALL_SOLDIER_COUNT, 0)
            );
        }
    }

    bool IsOwn => march.relation is MarchInfo.Relation.REL_TYPE_MINE or MarchInfo.Relation.REL_TYPE_GUILD;

    void AddBlock(SoldierType type, float x, int count)
    {
        for (var i = 0; i < count; i++)
            AddFigure(
                new(IsOwn, type, isEuropean, root.Transform, FigureSize),
                new(x, ColLen / 2 - (i + 0.5f) * ColLen / count, 0)
            );
    }

    void AddLeader()
    {
        var style = march.marchStyleID == 0 ? DefaultStyle : march.marchStyleID;
        var leader = new MapArmyController(
            self: true,
            style,
            march.marchStyleLv,
            root.Transform,
            SortingLayer,
            SortingOrder
        );
        leader.gameObject?.Transform.LocalScale = new(FigureSize * MapArmyController.ConfiguredScale);
        leaderStyle = GetStyle(style, STYLE_TYPE.STYLE_TYPE_MARCHFLAG);
        AddFigure(leader, new(LeaderX + (leaderStyle?.LandShowOffset.X ?? 0), 0, 0));
        this.leader = leader;
    }

    static StyleConfInfo? GetStyle(int style, STYLE_TYPE type) =>
        Tables.Get<StyleConfSerializer>()?.GetDataByID(style, type);

    void AddFigure(MapArmyController soldier, Vector3 position)
    {
        soldier.formationPos = position;
        soldier.Init();
        soldier.SetSortingLayerName(SortingLayer);
        armyControllers.Add(soldier);
    }
}
