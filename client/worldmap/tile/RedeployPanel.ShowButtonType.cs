namespace Ordovan.GameLogic.UI;

public sealed partial class RedeployPanel
{
    /// <summary>What a tapped tile is to the player: it decides which buttons he gets.</summary>
    public enum ShowButtonType
    {
        None = -1, MainCity_Mine = 0, MainCity_Enemy = 1, Tile_None = 2, Tile_Enemy = 3, Tile_Ally = 4, Tile_Mine = 5, Tile_Build = 6, NPC_City = 7,
        Alliance_FortBuild = 8, Alliance_Fort = 9, SubCity_Mine = 10, FuShuCity_Mine = 11, Alliance_City = 12, Alliance_CitySA = 13, NPC_CitySA = 14,
        Ocean = 15, Port = 16, AllianceGold = 17, Wonder = 18, Product = 19, Castle = 20, Info = 21, Arena = 22, AllianceWonder = 23, Guard = 24,
        Base = 25, NPC_City_Activity = 26, BIGGuard = 27, Spring_Holy = 28, Res_Holy = 29, Res_131 = 30, Res_132 = 31, Res_133 = 32, Res_134 = 33,
        Res_BARRACKS = 34, Alliance_Build = 40, Personal_Build = 41,
    }
}
