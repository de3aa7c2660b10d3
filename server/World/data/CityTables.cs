using Common;

namespace Server.World;

// The rows of tables. The .tsv files say which columns they have, see Things.cs.

/// <summary>A building in the city.</summary>
[Rows("city", "BuildingIndexRec", "Buildings")]
public sealed partial class Building
{
    /// <summary>Whether the building is being built or upgraded.</summary>
    public bool IsInWork => EndTime > 0;
}

/// <summary>A building crew that is working on a plot of the city.</summary>
[Rows("city", "BuildingQueueRec", "BusyCrews")]
public sealed partial class BusyCrew;

/// <summary>The soldiers that a camp is training, if any.</summary>
[Rows("city", "BuildingRecruitRec", "Recruitments")]
public sealed partial class Recruitment
{
    /// <summary>The class of soldiers that the building trains.</summary>
    public SoldierClass SoldierClass => Recruits.ClassOf((int)BuildingType)!.Value;
}

/// <summary>A region of the city, and whether the player can use it.</summary>
[Rows("city", "UnlockAreaRec", "Regions")]
public sealed partial class CityRegion;

/// <summary>An army that is on its way to the guards of a region of the city, or has just beaten them.</summary>
[Rows("city", "UnlockLineRec", "RegionArmies")]
public sealed partial class RegionArmy;

/// <summary>An army that lives in the city, and its leader.</summary>
[Rows("city", "city_army_rec", "Armies")]
public sealed partial class CityArmy;

/// <summary>How much the city produces of one resource.</summary>
[Rows("city", "city_base_res_rec", "Productions")]
public sealed partial class CityProduction;

/// <summary>The city's reserves of one class of soldiers.</summary>
[Rows("city", "city_resource_rec", "Reserves")]
public sealed partial class CityReservesRow;

/// <summary>An army that guards the city but lives elsewhere.</summary>
[Rows("city", "transfer_army_rec", "GuestArmies")]
public sealed partial class GuestArmy;

/// <summary>A slot in a shop whose goods change regularly, such as the market.</summary>
[Rows("city", "MarketRec", "MarketSlots")]
[Rows("player", "ArenaShopRec", "ArenaShopSlots")]
[Rows("player", "ExploitShopRec", "ExploitShopSlots")]
public sealed partial class ShopSlot;

/// <summary>
/// A plot in a region of the city that the player has freed from its guards. No rule reads these rows: whether a plot
/// can be used only depends on its region.
/// </summary>
[Rows("player", "UnlockChunkRec", "UnlockedPlots")]
public sealed partial class UnlockedPlot;

/// <summary>The highest level whose reward the player has taken, for one kind of building.</summary>
[Rows("player", "build_update_get_reward_rec", "BuildingRewards")]
public sealed partial class BuildingReward;

/// <summary>A technology that the player has researched. The table of those to choose from is not in use.</summary>
[Rows("player", "ScieTechChooseRec", "ChoosableTechnologies")]
[Rows("player", "ScieTechFinishRec", "FinishedTechnologies")]
public sealed partial class Technology;

/// <summary>An investment in technology. Not in use.</summary>
[Rows("player", "ScieTechInvestRec", "TechnologyInvestments")]
public sealed partial class TechnologyInvestment;

/// <summary>A tax decree that the player has bought today.</summary>
[Rows("player", "TaxationDecreeRec", "TaxDecrees")]
public sealed partial class TaxDecree;

/// <summary>A tax collection of the current day.</summary>
[Rows("player", "TaxationGetRec", "TaxCollections")]
public sealed partial class TaxCollection;

/// <summary>The current affair of one of the townspeople, and what the player has decided in it so far.</summary>
[Rows("player", "DailyAffairsRec", "Affairs")]
public sealed partial class Affair
{
    /// <summary>The ids of the options that the player has chosen, in this order.</summary>
    public IReadOnlyList<int> ChosenOptions =>
        [.. History.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
}

/// <summary>The player's store and production of one resource.</summary>
[Rows("player", "resource_rec", "Resources")]
public sealed partial class Resource;
