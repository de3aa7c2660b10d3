/*
 * Ties its members to PlaceKind, so a cast between the two enums keeps the number and changes only
 * the name. GetShowType and the methods beside it rely on this when they cast a place's Kind or
 * KindOfLand. The members with a plain number are set apart from PlaceKind.
 */
namespace Ordovan.GameLogic.UI;

public sealed partial class RedeployPanel
{
    /// <summary>Other names for the numbers of <see cref="PlaceKind"/>, and kinds that no place has.</summary>
    public enum ShowButtonType
    {
        /// <summary>
        /// A field of this type that was never assigned holds 0, which is not None.
        /// </summary>
        None = -1,
        MainCity_Mine = PlaceKind.OwnMainCity,
        MainCity_Enemy = PlaceKind.StrangersCity,
        Tile_None = PlaceKind.OtherPlace,
        Tile_Enemy = PlaceKind.StrangersField,
        Tile_Ally = PlaceKind.AllysField,
        Tile_Mine = PlaceKind.OwnField,
        Tile_Build = PlaceKind.LandForForts,
        NPC_City = PlaceKind.FreeTown,
        /// <summary>
        /// A plain number has to differ from those of PlaceKind, or a cast place would match this
        /// name too.
        /// </summary>
        Alliance_FortBuild = 8,
        Alliance_Fort = 9,
        SubCity_Mine = PlaceKind.OwnBranchCity,
        FuShuCity_Mine = PlaceKind.OwnOutpost,
        Alliance_City = PlaceKind.AllysCity,
        Alliance_CitySA = PlaceKind.FamousCityOfAlliance,
        NPC_CitySA = PlaceKind.FreeFamousCity,
        Ocean = PlaceKind.RiverOrLake,
        Port = PlaceKind.OwnCrossing,
        AllianceGold = PlaceKind.FieldOfAlliance,
        Wonder = PlaceKind.OtherWonder,
        Product = 19,
        Castle = 20,
        Info = 21,
        Arena = 22,
        AllianceWonder = PlaceKind.WonderOfAlliance,
        Guard = 24,
        Base = 25,
        NPC_City_Activity = PlaceKind.FreeMidsizeTown,
        BIGGuard = 27,
        Spring_Holy = 28,
        Res_Holy = 29,
        Res_131 = 30,
        Res_132 = 31,
        Res_133 = 32,
        Res_134 = 33,
        Res_BARRACKS = 34,
        Alliance_Build = PlaceKind.FortOfAlliance,
        Personal_Build = PlaceKind.EstateOrTradeHouse,
    }
}
