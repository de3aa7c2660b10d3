using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.UI;

// Older names for parts of the clicked place, and for some of the commands.
public sealed partial class RedeployPanel
{
    static Dictionary<ShowButtonType, RedeployButtonStyle[]> ShowStyleList => TileButtons.ButtonsByKind;

    Tile? mTile => place?.Tile;
    TileInfo? mTileInfo => place?.Info;
    WorldBuildInfo? mBuildInfo => place?.Building;
    TileDetailInfo? mTileDetailInfo => place?.Detail;

    ShowButtonType GetShowType(Tile tile, TileInfo? info) =>
        new ClickedPlace(tile) { Info = info, Building = mBuildInfo }.Kind;

    ShowButtonType GetMainCityShowType(WorldBuildInfo city) => (place! with { Building = city }).Kind;

    static ShowButtonType GetAdscriptionShowType(Tile tile, TileInfo? info) =>
        new ClickedPlace(tile) { Info = info }.KindOfLand;

    static bool bCanAllianceBuild(Tile tile) => new ClickedPlace(tile).IsOpenToForts;

    void OnClickChuZheng(MarchType purpose) => new TileCommands(this, place!).Attack(purpose);

    void OnClickThrowTone() => new TileCommands(this, place!).Execute(RedeployButtonStyle.ThrowTone);

    void OnClickAllianceMarshall() => new TileCommands(this, place!).Execute(RedeployButtonStyle.mMarshall);

    void OnClickCancelAllianceMarshall() => new TileCommands(this, place!).Execute(RedeployButtonStyle.mCancelMarshall);

    void OnClickAvoid() => new TileCommands(this, place!).Execute(RedeployButtonStyle.Avoid);

    void OnClickMoveCity() => new TileCommands(this, place!).Execute(RedeployButtonStyle.MoveCity);

    void OnClickCitySOccupationEffect() => new TileCommands(this, place!).Execute(RedeployButtonStyle.OccupationEffect);

    void OnClickTrade_HomeToSrc() => new TileCommands(this, place!).Execute(RedeployButtonStyle.Trade_HomeToSrc);
}
