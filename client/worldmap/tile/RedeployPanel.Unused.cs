/*
 * Forwards to the clicked place and to TileCommands, and stores nothing itself. The properties
 * read the shared place on each access, so they follow Update and give null while no place is set.
 * Each command builds a TileCommands from this panel and the current place, which must be set by
 * then.
 */
using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.UI;

// Older names for parts of the clicked place, and for some of the commands.
public sealed partial class RedeployPanel
{
    static Dictionary<PlaceKind, TileCommand[]> ShowStyleList => TileButtons.ButtonsByKind;

    Tile? mTile => place?.Tile;
    TileInfo? mTileInfo => place?.Info;
    WorldBuildInfo? mBuildInfo => place?.Building;
    TileDetailInfo? mTileDetailInfo => place?.Detail;

    /// <summary>
    /// The building comes from the place on show, so the result fits only if the tile is that
    /// place's.
    /// </summary>
    ShowButtonType GetShowType(Tile tile, TileInfo? info) =>
        (ShowButtonType)new ClickedPlace(tile) { Info = info, Building = mBuildInfo }.Kind;

    /// <summary>
    /// The copy takes the given city, while the place on show keeps its own building.
    /// </summary>
    ShowButtonType GetMainCityShowType(WorldBuildInfo city) => (ShowButtonType)(place! with { Building = city }).Kind;

    static ShowButtonType GetAdscriptionShowType(Tile tile, TileInfo? info) =>
        (ShowButtonType)new ClickedPlace(tile) { Info = info }.KindOfLand;

    static bool bCanAllianceBuild(Tile tile) => new ClickedPlace(tile).IsOpenToForts;

    /// <summary>
    /// The caller chooses the purpose here; the commands below pass a fixed TileCommand instead.
    /// </summary>
    void OnClickChuZheng(MarchType purpose) => new TileCommands(this, place!).ChooseAttackers(purpose);

    void OnClickThrowTone() => new TileCommands(this, place!).Execute(TileCommand.Catapult);

    void OnClickAllianceMarshall() => new TileCommands(this, place!).Execute(TileCommand.Rally);

    void OnClickCancelAllianceMarshall() => new TileCommands(this, place!).Execute(TileCommand.EndRally);

    void OnClickAvoid() => new TileCommands(this, place!).Execute(TileCommand.Truce);

    void OnClickMoveCity() => new TileCommands(this, place!).Execute(TileCommand.MoveCityHere);

    void OnClickCitySOccupationEffect() => new TileCommands(this, place!).Execute(TileCommand.Gains);

    void OnClickTrade_HomeToSrc() => new TileCommands(this, place!).Execute(TileCommand.SailThere);
}
