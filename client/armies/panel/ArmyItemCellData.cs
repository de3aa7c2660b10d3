namespace Ordovan.GameLogic.UI;

/// <summary>An army in a list, or a saved army, which has no army of its own.</summary>
public sealed class ArmyItemCellData
{
    /// <summary>
    /// A copy of the leader, with the lowest stamina of all heroes. For an army, also with all its soldiers.
    /// </summary>
    public General? mGeneral { get; }

    /// <summary>The army; null for a saved army.</summary>
    public ArmyInfo? army { get; }
    public string CityUID { get; } = "";
    public string mCityName { get; } = "";

    /// <summary>The index of the saved army; -1 for an army.</summary>
    public int index { get; } = -1;

    /// <summary>The name of the saved army; empty for an army.</summary>
    public string mFormationName { get; } = "";

    /// <summary>Whether the saved army is being loaded into an army.</summary>
    public bool bIsLoadFormationData { get; }

    public ArmyItemCellData(ArmyInfo army)
    {
        this.army = army;
        CityUID = army.strCityUID;
        mCityName = army.strPosCityName;
        mGeneral = GeneralInfoService.FindByUID(army.generalUID)?.Clone();
        if (mGeneral is null)
            return;
        mGeneral.nStamina = army.Stamina;
        mGeneral.nMaxStamina = army.MaxStamina;
        mGeneral.nCurSoldiers = army.nSoldiers;
        mGeneral.nMaxSoldiers = army.Heroes.Sum(static hero => hero.nMaxSoldiers);
    }

    public ArmyItemCellData(General leader, string cityName, string city, int index, string name, bool isLoading)
    {
        mGeneral = leader;
        mCityName = cityName;
        CityUID = city;
        this.index = index;
        mFormationName = name;
        bIsLoadFormationData = isLoading;
    }
}
