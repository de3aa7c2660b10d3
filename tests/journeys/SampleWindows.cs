/*
 * Fills two window layouts with invented rows, so that lists, sliders and taps can be tried
 * without real game data. In both windows, OnStart names the cell class and attaches the handlers,
 * and OnShow creates the rows and passes them to the lists. SampleArmyCell draws its row when
 * SetData hands it over. SamplePortraitCell works the other way and raises an event with its row,
 * which SamplePortraits turns into text.
 */
using Ordovan.Launch.Event;

// Windows with made-up data. They show what layouts and widgets can do without the features behind them.

sealed record SampleArmy(string City, string Place, int Troops, int Energy)
{
    /// <summary>
    /// The made-up amounts are kept below these limits, and the cells use the same limits for their
    /// sliders, so no slider can be overfilled.
    /// </summary>
    public const int MaxTroops = 2300;
    public const int MaxEnergy = 100;
}

/// <summary>A window with a long list, whose cells contain sliders.</summary>
[Layout("ArmyPanel")]
sealed class SampleArmies : IPanel
{
    [Child("LoopVerticalScrollRect")]
    public LoopVerticalScrollRect List = null!;

    [Child("AutoDefend/Troggle")]
    public CToggle Defend = null!;

    [Child("TopInfo/Army/NumText")]
    public CText Count = null!;

    [Child("Close")]
    CButton close = null!;

    public override void OnStart()
    {
        base.OnStart();
        List.SetCellClass<SampleArmyCell>();
        close.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        const int armies = 200;
        string[] cities = ["Velmora Keep", "Port Ashmere", "Kessir", "Highmoor", "Tarn Abbey"];
        // The remainders spread the values and keep them in range. Row 1 is "Port Ashmere 1" at
        // 407,913 with 37 troops and 29 energy. Row 200 is "Velmora Keep 200" at 450,980 with 500
        // troops and 0 energy, so an empty slider occurs, too.
        List.Fill(
            Enumerable
                .Range(1, armies)
                .Select(i => new SampleArmy(
                    $"{cities[i % cities.Length]} {i}",
                    $"{400 + i * 7 % 90},{900 + i * 13 % 90}",
                    i * 37 % SampleArmy.MaxTroops,
                    i * 29 % SampleArmy.MaxEnergy
                ))
                .ToList()
        );
        Count.text = $"{armies}";
    }
}

sealed class SampleArmyCell : ScrollCellBase
{
    [Child("Layout/imgPosBg/btnGoTo/txtCityName")]
    CText city = null!;

    [Child("Layout/imgPosBg/txtPosiiton")]
    CText position = null!;

    [Child("Layout/SliderTroops")]
    Slider troops = null!;

    [Child("Layout/SliderTroops/SliderText")]
    CText troopsText = null!;

    [Child("Layout/SliderPhyPower")]
    Slider energy = null!;

    [Child("Layout/SliderPhyPower/SliderText")]
    CText energyText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        // For null or any other kind of row, the cell keeps the texts and sliders it had.
        if (value is not SampleArmy army)
            return;
        city.text = army.City;
        position.text = army.Place;
        Fill(troops, troopsText, army.Troops, SampleArmy.MaxTroops);
        Fill(energy, energyText, army.Energy, SampleArmy.MaxEnergy);
    }

    static void Fill(Slider slider, CText text, int amount, int max)
    {
        // The limit is set before the amount, so the amount is never measured against the limit of
        // an earlier row.
        slider.Max = max;
        slider.Value = amount;
        text.text = $"{amount}/{max}";
    }
}

/// <summary>A window with two lists, in which a tap on a cell changes a text.</summary>
[Layout("ChangePortraitPanel")]
sealed class SamplePortraits : IPanel
{
    [Child("Window/TopScrollRect")]
    LoopVerticalScrollRect top = null!;

    [Child("Window/BottomScrollRect")]
    LoopVerticalScrollRect bottom = null!;

    [Child("Window/Preview/txtCondition")]
    CText condition = null!;

    [Child("Window/Close")]
    CButton close = null!;

    public override void OnStart()
    {
        base.OnStart();
        close.Clicked.Add(Close);
        // Both lists write to the same text, so the latest tap in either of them decides what it
        // says.
        foreach (var list in new LoopVerticalScrollRect[] { top, bottom })
        {
            list.SetCellClass<SamplePortraitCell>();
            list.On(SamplePortraitCell.Chosen, chosen => condition.text = "Portrait " + chosen.GetInt(0));
        }
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        top.Fill(Enumerable.Range(1, 40).Cast<object>().ToList());
        // The second argument of Range is a count, so this list runs from 101 to 240. It shares no
        // number with the upper list, and the text therefore tells which list was tapped.
        bottom.Fill(Enumerable.Range(101, 140).Cast<object>().ToList());
    }
}

sealed class SamplePortraitCell : ScrollCellBase
{
    /// <summary>
    /// The cell raises this number and the window listens for it, with the row as argument 0.
    /// </summary>
    public const int Chosen = 1001;

    [Child("Frame")]
    CButton frame = null!;

    public override void Init()
    {
        base.Init();
        // The row is read at the time of the tap, so a cell that has been given another row
        // reports the new one.
        frame.Clicked.Add(() => Raise(Chosen, m_data));
    }
}
