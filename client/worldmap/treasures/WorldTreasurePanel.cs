namespace Ordovan.GameLogic.UI;

/// <summary>A chest or a deserted camp on a tile. Its arguments: x, y, and its row of "ResourcesBlock".</summary>
[Layout("WorldTreasurePanel")]
public sealed class WorldTreasurePanel() : FoundTreasurePanel("WorldTreasurePanel")
{
    ResourcesblockInfo? row;

    public override int GuardArmy => row is null ? 0 : DSerMgr.Ins.GetGridNpcRandConfigId(row.ResType, row.ResLevel);

    const string MostSprings = "FountainCountLimit";

    /// <summary>Always false, because nothing is left when somebody has taken it.</summary>
    protected override bool IsRepeatable => false;

    /// <summary>How many treasures with twice the silver or twice the experience the player has left today.</summary>
    protected override string Tip =>
        API.Role.DoubleSilverLeftCount > 0 && row?.dropID > 0
            ? API.Text.GetUIString("UI_DoubleCoin", API.Role.DoubleSilverLeftCount)
        : API.Role.DoubleExpLeftCount > 0 ? API.Text.GetUIString("UI_DoubleEXP", API.Role.DoubleExpLeftCount)
        : "";

    DynamicResHeroInfo? Master =>
        row is null ? null : Tables.Get<DynamicResHeroSerializer>()?.GetResourceInfoByType(row.ResType);

    public override string Lesson => Master?.ResProp ?? "";

    protected override IEnumerable<string> ForHeroes(IEnumerable<DItemGroupInfo.SubItem> gifts)
    {
        foreach (var gift in gifts)
        {
            yield return LineOf(gift);
            if (!IsStamina(gift))
                continue;
            var most = Tolerant.Int(API.Text.GetGameConfigString(MostSprings));
            yield return API.Text.GetUIString(
                "UI_WorldTreasure_11",
                $"{Math.Max(0, most - API.Role.FountainCount)}/{most}"
            );
        }
        if (Master is not { } master)
            yield break;
        var value = API.Text.GetUIString(master.ResProp);
        yield return API.Text.GetUIString(
            "UI_WorldTreasure_14",
            value,
            master.AddValue,
            value,
            ArmyInfoService.LimitOfLesson(row!.ResType, row.ResLevel) ?? 0
        );
    }

    /// <summary>
    /// Returns the text about a gift. Some treasures teach only heroes up to a certain level, which the text then
    /// contains.
    /// </summary>
    protected override string LineOf(DItemGroupInfo.SubItem gift) =>
        !IsStamina(gift) && Tables.Get<DResMaxLevelSer>()?.GetByResTypeAndResLv(row!.ResType, row.ResLevel) is { } most
            ? API.Text.GetUIString("UI_WorldTreasure_17", gift.rewardAmount, most.MaxLevel)
            : base.LineOf(gift);

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.GetCount() > 2)
        {
            var x = varStore.GetInt(0);
            var y = varStore.GetInt(1);
            row = Tables.Get<ResourcesBlockSerializer>()?.GetResourcesblockInfo(varStore.GetInt(2));
            var picture = WorldMapManager.Instance.GetTileByDataCoord(x, y)?.Picture;
            if (row is not null)
                Show(
                    new(
                        x,
                        y,
                        row.Remark,
                        row.ResLevel,
                        row.OccupyDesc,
                        row.dropID,
                        picture is null ? null : MapSprites.Of(picture.PrefabPath).GetValueOrDefault(picture.SpriteName)
                    )
                );
        }
        base.OnShow(varStore);
    }
}
