namespace Ordovan.GameLogic.UI;

// The list of the alliance's gains from its cities, buildings and land.
public sealed partial class AlliancePanel
{
    const string BuildingTimeGain = "BuildLevelUpTimeRed";

    /// <param name="Bonus">The text key for a bonus on this resource.</param>
    /// <param name="Output">The name of the gain by which buildings increase this resource. The value of the gain is a
    /// fraction: 0.1 means 10%.</param>
    sealed record Resource(string Icon, string Bonus, string Output);

    static readonly Resource[] resources =
    [
        new("UI_MainUI_liang", "FoodAddition", "CropOutputAdd"),
        new("UI_MainUI_mu", "WoodAddition", "WoodOutputAdd"),
        new("UI_MainUI_tie", "MetalAddition", "MetalOutputAdd"),
        new("UI_MainUI_shi", "StoneAddition", "StoneOutputAdd"),
    ];

    /// <summary>The total gains from several holdings.</summary>
    sealed class TotalGains
    {
        /// <summary>The amount of each of the <see cref="resources"/>.</summary>
        public readonly float[] Amounts = new float[resources.Length];

        /// <summary>The bonus on each of the <see cref="resources"/>, in percent.</summary>
        public readonly float[] Bonuses = new float[resources.Length];
        public float Taxes;

        /// <summary>How much less time buildings need, in percent.</summary>
        public float FasterBuilding;

        /// <summary>Adds one gain of a holding. Gains that the totals don't list are ignored.</summary>
        public void Add(PropInfo gain)
        {
            // The game's design has gains for faster building, and some whose names begin with PlayerResInc. No table
            // contains them today. Their values are in hundredths of a percent. Those of the other bonuses are
            // fractions.
            if (gain.PropName == BonusNames.Taxes)
                Taxes += gain.PropVaule;
            else if (gain.PropName == BuildingTimeGain)
                FasterBuilding -= gain.PropVaule / 100;
            for (var i = 0; i < resources.Length; i++)
                if (gain.PropName == BonusNames.Resource + (i + 1))
                    Amounts[i] += gain.PropVaule;
                else if (gain.PropName == $"PlayerResInc__{i + 1}" || gain.PropName == $"PlayerResInc_Ratio_{i + 1}")
                    Bonuses[i] += gain.PropVaule / 100;
                else if (gain.PropName == resources[i].Output)
                    Bonuses[i] += gain.PropVaule * 100;
        }
    }

    /// <summary>Shows how much all cities, buildings and fields of the alliance yield together.</summary>
    public void OnResponseCityList(List<AllianceCityInfo> cityList)
    {
        var total = new TotalGains();
        foreach (var gain in cityList.SelectMany(GetGains))
            total.Add(gain);
        var rows = CreateRows(total);
        if (cityList.Count == 0)
            rows.Add(new(API.Text.GetUIString("UIAlliance_GainFrom")));
        mProfitScroll.Fill(rows);
        // Gold mines that yield no taxes don't count.
        var goldMines = cityList
            .Where(static holding => holding is { isBuilding: false, Type: GreatPlaces.Gold })
            .SelectMany(GetGains)
            .Count(static gain => gain.PropName == BonusNames.Taxes);
        mGoldCountTxt.text = $"{goldMines}/{API.Text.GetGameConfigString("AllianceGoldLimit")}";
        var famousCities = cityList.Count(static holding =>
            holding.Kind is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_S
        );
        mTextCity.text = famousCities.ToString();
    }

    static List<ResProfitCellData> CreateRows(TotalGains total)
    {
        var rows = new List<ResProfitCellData>
        {
            new(resources[0].Icon, GetAmount(0), resources[1].Icon, GetAmount(1)),
            new(resources[2].Icon, GetAmount(2), resources[3].Icon, GetAmount(3)),
            new("UI_MainUI_yinbi", "+" + Wording.Decimal(total.Taxes)),
        };
        for (var i = 0; i < resources.Length; i++)
            if (total.Bonuses[i] > 0)
                rows.Add(new(API.Text.GetUIString(resources[i].Bonus) + "+" + Wording.Percent(total.Bonuses[i])));
        if (total.FasterBuilding > 0)
            rows.Add(new(API.Text.GetUIString("BuildAdditionRatio") + "+" + Wording.Percent(total.FasterBuilding)));
        return rows;

        string GetAmount(int resource) => "+" + Wording.Decimal(total.Amounts[resource]);
    }

    /// <summary>
    /// Returns everything that the alliance gains from a place. The place has buffs, each buff has effects, and each
    /// effect has a list of gains.
    /// </summary>
    static IEnumerable<PropInfo> GetGains(AllianceCityInfo holding) =>
        AllianceCityTexts
            .GetBuffs(holding)
            .Select(static buff => API.Buff.GetBufferInfo(buff))
            .OfType<BufferInfo>()
            .SelectMany(static buff => buff.EffectID.Split(',', StringSplitOptions.RemoveEmptyEntries))
            .Select(static id => API.Buff.GetEffectTypeInfo(Tolerant.Int(id)))
            .OfType<EffectTypeInfo>()
            .SelectMany(static effect => API.Buff.GetPackInfo(Tolerant.Int(effect.Packages))?.PropList ?? []);
}

/// <summary>One or two amounts with their icons, or a line of text.</summary>
public sealed record ResProfitCellData(string Icon1, string Text1, string Icon2 = "", string Text2 = "")
{
    public ResProfitCellData(string bonus)
        : this("", bonus) { }
}

/// <summary>The row of a <see cref="ResProfitCellData"/>.</summary>
[Layout("ResProfitCell")]
public sealed class ResProfitCell : ScrollCellBase
{
    [Child("State1")]
    SceneObject mAmounts = null!;

    [Child("State1/Icon1")]
    CImage mIcon1 = null!;

    [Child("State1/Text1")]
    CText mText1 = null!;

    [Child("State1/Icon2")]
    CImage mIcon2 = null!;

    [Child("State1/Text2")]
    CText mText2 = null!;

    [Child("State2")]
    SceneObject mBonus = null!;

    [Child("State2/Text")]
    CText mBonusText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ResProfitCellData data)
            return;
        mAmounts.SetActive(data.Icon1.Length > 0);
        mBonus.SetActive(data.Icon1.Length == 0);
        mBonusText.text = mText1.text = data.Text1;
        mText2.text = data.Text2;
        mIcon2.Owner.SetActive(data.Icon2.Length > 0);
        if (data.Icon1.Length > 0)
            mIcon1.ChangeSprite(data.Icon1);
        if (data.Icon2.Length > 0)
            mIcon2.ChangeSprite(data.Icon2);
    }
}
