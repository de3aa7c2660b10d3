namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class OtherLordPanelService
{
    /// <summary>The public data of a player. See <see cref="PlayerProfile"/> for the meaning.</summary>
    public sealed class PlayerInfo(PlayerProfile profile)
    {
        public PlayerProfile Profile => profile;
        public string Alliance { get; } = profile.Alliance;
        public string Name { get; } = profile.Name;

        /// <summary>The player's rank of nobility; 0 for none.</summary>
        public int Peerage { get; } = profile.Nobility;
        public int Prestige { get; } = profile.Prestige;

        /// <summary>The number of tiles that the player owns.</summary>
        public int GridCount { get; } = profile.Fields;
        public int GridMaxCount { get; } = profile.MostFields;

        /// <summary>The number of cities without the main city and the outposts.</summary>
        public int SubCityCount { get; } = profile.BranchCities;
        public int SubCityMaxCount { get; } = profile.MostBranchCities;

        /// <summary>The number of outposts.</summary>
        public int ExtraCityCount { get; } = profile.Outposts;
        public int ExtraCityMaxCount { get; } = profile.MostOutposts;
        public int Contribution { get; } = profile.Contribution;
        public int Exploit { get; } = profile.Exploit;
        public string Notice { get; } = profile.Notice;
        public int PhotoId { get; } = profile.Portrait;
        public int Level { get; } = profile.Level;
        public int ArmyCount { get; } = profile.Armies;
        public int ArmyMax { get; } = profile.MostArmies;
        public int SoldierCount { get; } = profile.Soldiers;
        public int SoldierMax { get; } = profile.MostSoldiers;
        public int HeroCount { get; } = profile.Heroes;

        /// <summary>The X coordinate of the main city. Both coordinates are 0 if there is none.</summary>
        public int CityPosX { get; } = profile.X;
        public int CityPosY { get; } = profile.Y;

        /// <summary>The player's honour, see <see cref="RolePropertyManager.HonourNobility"/>.</summary>
        public int HonourPeerage { get; } = profile.Honour;

        /// <summary>The id of the frame around the player's portrait.</summary>
        public int HeadFrame { get; } = profile.Frame;

        /// <summary>The player's former name; empty if they have never changed it.</summary>
        public string LastName { get; } = profile.OldName;

        /// <summary>The number of the old nation that the player has joined; -1 for none.</summary>
        public int CampId { get; } = profile.OldNation;

        /// <summary>The item ids of the medals that the player shows to others.</summary>
        public List<string> MedalList { get; } = profile.Medals;
    }
}
