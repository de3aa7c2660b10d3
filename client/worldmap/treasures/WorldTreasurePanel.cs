namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window of a small treasure on a tile, such as a chest, a deserted camp or a master who teaches heroes.
/// </summary>
[Layout("WorldTreasurePanel")]
public sealed class WorldTreasurePanel : FoundTreasurePanel
{
    ResourcesblockInfo? row;

    public override int GuardArmy => row is null ? 0 : DSerMgr.Ins.GetGridNpcRandConfigId(row.ResType, row.ResLevel);

    /// <summary>Always false, because nothing is left once somebody has taken the treasure.</summary>
    protected override bool IsRepeatable => false;

    /// <summary>How often small treasures still give the player double contents or double experience today.</summary>
    protected override string Tip
    {
        get
        {
            if (API.Role.DoubleSilverLeftCount > 0 && row?.dropID > 0)
                return API.Text.GetUIString("UI_DoubleCoin", API.Role.DoubleSilverLeftCount);
            if (API.Role.DoubleExpLeftCount > 0)
                return API.Text.GetUIString("UI_DoubleEXP", API.Role.DoubleExpLeftCount);
            return "";
        }
    }

    /// <summary>The master who lives on this tile and teaches heroes, or null for a tile without one.</summary>
    DynamicResHeroInfo? Master =>
        row is null ? null : Tables.Get<DynamicResHeroSerializer>()?.GetResourceInfoByType(row.ResType);

    public override string Lesson => Master?.ResProp ?? "";

    protected override IEnumerable<string> GetHeroLines(IEnumerable<DItemGroupInfo.SubItem> gifts)
    {
        foreach (var gift in gifts)
        {
            yield return GetLine(gift);
            if (!IsStamina(gift))
                continue;
            var springLimit = API.Text.GetGameConfigInt(SmallTreasures.SpringsSetting);
            yield return API.Text.GetUIString(
                "UI_WorldTreasure_11", // "Left today: {0}"
                $"{Math.Max(0, springLimit - API.Role.FountainCount)}/{springLimit}"
            );
        }
        if (Master is not { } master)
            yield break;
        var value = API.Text.GetUIString(master.ResProp);
        yield return API.Text.GetUIString(
            "UI_WorldTreasure_14", // "{0} + {1} for one hero, up to {3} from all masters"
            value,
            master.AddValue,
            value,
            HeroLessons.GetLimit(row!.ResType, row.ResLevel) ?? 0
        );
    }

    /// <summary>
    /// Returns the text about a gift. Some treasures teach only heroes up to a certain level, which the text then
    /// contains.
    /// </summary>
    protected override string GetLine(DItemGroupInfo.SubItem gift) =>
        !IsStamina(gift)
        && Tables.Get<DResMaxLevelSer>()?.GetByResTypeAndResLv(row!.ResType, row.ResLevel) is { } levelLimit
            // "+ {0} hero experience, up to level {1}"
            ? API.Text.GetUIString("UI_WorldTreasure_17", gift.rewardAmount, levelLimit.MaxLevel)
            : base.GetLine(gift);

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.Get<WorldTreasurePanelService.Arguments>() is { } treasure)
            ShowTreasure(treasure);
        base.OnShow(varStore);
    }

    void ShowTreasure(WorldTreasurePanelService.Arguments treasure)
    {
        row = Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(treasure.Kind, treasure.Level);
        if (row is null)
            return;
        var picture = WorldMapManager.Instance.GetTileByDataCoord(treasure.X, treasure.Y)?.Picture;
        Show(
            new(
                treasure.X,
                treasure.Y,
                row.Remark,
                row.ResLevel,
                row.OccupyDesc,
                row.dropID,
                picture is null ? null : MapSprites.GetSheet(picture.PrefabPath).GetValueOrDefault(picture.SpriteName)
            )
        );
    }
}
