namespace Ordovan.GameLogic.Manager;

// The switches for notifications, which the game doesn't send yet.
public sealed partial class SystemSettingManager
{
    readonly SavedSwitch mainCityBuildQueue = new("KeyMainCityBuildQueue", defaultValue: true);
    readonly SavedSwitch officialLeiSure = new("KeyOfficialLeiSure", defaultValue: true);
    readonly SavedSwitch allianceEmail = new("KeyAllianceEmail", defaultValue: true);
    readonly SavedSwitch castleTreasure = new("KeyCastleTreasureBeAttacking", defaultValue: true);
    readonly SavedSwitch mainSubBuild = new("KeyMainSubBuildBeAttacked", defaultValue: true);
    readonly SavedSwitch villageDockFerry = new("KeyVilliageDockFerryBeAttacked", defaultValue: true);
    readonly SavedSwitch territory = new("KeyTerritoryBeAttacked", defaultValue: true);
    readonly SavedSwitch castle = new("KeyCastleBeAttacked", defaultValue: true);
    readonly SavedSwitch allianceMember = new("KeyAllianceMemberBeAttacked", defaultValue: true);

    /// <summary>Whether to report finished works in the city. Saved, but without effect yet.</summary>
    public bool MainCityBuildQueue
    {
        get => mainCityBuildQueue;
        set => mainCityBuildQueue.Set(value);
    }

    /// <summary>Whether to report officers without work. Saved, but without effect yet.</summary>
    public bool OfficialLeiSure
    {
        get => officialLeiSure;
        set => officialLeiSure.Set(value);
    }

    /// <summary>Whether to report letters to the alliance. Saved, but without effect yet.</summary>
    public bool AllianceEmail
    {
        get => allianceEmail;
        set => allianceEmail.Set(value);
    }

    /// <summary>Whether to report fights for treasures. Saved, but without effect yet.</summary>
    public bool CastleTreasureBeAttacking
    {
        get => castleTreasure;
        set => castleTreasure.Set(value);
    }

    /// <summary>Whether to report attacks on the player's cities. Saved, but without effect yet.</summary>
    public bool MainSubBuildBeAttacked
    {
        get => mainSubBuild;
        set => mainSubBuild.Set(value);
    }

    /// <summary>Whether to report attacks on villages, docks and ferries. Saved, but without effect yet.</summary>
    public bool VilliageDockFerryBeAttacked
    {
        get => villageDockFerry;
        set => villageDockFerry.Set(value);
    }

    /// <summary>Whether to report attacks on the player's land. Saved, but without effect yet.</summary>
    public bool TerritoryBeAttacked
    {
        get => territory;
        set => territory.Set(value);
    }

    /// <summary>Whether to report attacks on the player's castles. Saved, but without effect yet.</summary>
    public bool CastleBeAttacked
    {
        get => castle;
        set => castle.Set(value);
    }

    /// <summary>Whether to report attacks on members of the alliance. Saved, but without effect yet.</summary>
    public bool AllianceMemberBeAttacked
    {
        get => allianceMember;
        set => allianceMember.Set(value);
    }
}
