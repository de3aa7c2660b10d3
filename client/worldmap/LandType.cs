namespace Ordovan.GameLogic.Scene.World;

/// <summary>What the land of a province is to the player. The numbers up to 5 are those of the old nations.</summary>
public enum LandType
{
    None = 0,
    OldNation_China = 1,
    OldNation_Rome = 2,
    OldNation_Egypt = 3,
    OldNation_Persia = 4,
    OldNation_Wild = 5,
    NotOldNation_Wild = 6,
    NewPlayer = 7,
    GuildFight = 8,
    NewLand = 9,
    Neutral = 10,
}
