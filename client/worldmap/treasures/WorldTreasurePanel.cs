namespace Ordovan.GameLogic.UI;

/// <summary>A chest or a deserted camp on a tile. Its arguments: x, y, and its row of "ResourcesBlock".</summary>
[Layout("WorldTreasurePanel")]
public sealed class WorldTreasurePanel() : FoundTreasurePanel("WorldTreasurePanel")
{
    ResourcesblockInfo? row;

    public override int GuardArmy => row is null ? 0 : DSerMgr.Ins.GetGridNpcRandConfigId(row.ResType, row.ResLevel);

    /// <summary>The first ones of each day hold twice as much.</summary>
    protected override string Tip => API.Role.DoubleSilverLeftCount > 0 ? API.Text.GetUIString("UI_DoubleCoin", API.Role.DoubleSilverLeftCount) : "";

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.GetCount() > 2)
        {
            var (x, y) = (varStore.GetInt(0), varStore.GetInt(1));
            row = API.Serial.GetSerializer<ResourcesBlockSerializer>()?.GetResourcesblockInfo(varStore.GetInt(2));
            var picture = WorldMapManager.Instance.GetTileByDataCoord(x, y)?.Picture;
            if (row is not null)
                Show(new(x, y, row.Remark, row.ResLevel, row.OccupyDesc, row.dropID, picture is null ? null : MapSprites.Of(picture.PrefabPath).GetValueOrDefault(picture.SpriteName)));
        }
        base.OnShow(varStore);
    }
}
