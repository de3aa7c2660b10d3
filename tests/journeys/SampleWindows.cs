using Ordovan.Launch.Event;

// Windows with made-up data. They show what layouts and widgets can do before the features behind them exist.

sealed record SampleArmy(string City, string Place, int Troops, int Energy);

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
        string[] cities = ["Velmora Keep", "Port Ashmere", "Kessir", "Highmoor", "Tarn Abbey"];
        List.SetObjectsToFill(
            Enumerable
                .Range(1, 200)
                .Select(i => new SampleArmy(
                    $"{cities[i % cities.Length]} {i}",
                    $"{400 + i * 7 % 90},{900 + i * 13 % 90}",
                    i * 37 % 2300,
                    i * 29 % 100
                ))
                .ToList()
        );
        List.RefillCells();
        Count.text = "200";
    }
}

sealed class SampleArmyCell : ScrollCellBase
{
    [Child("Layout/imgPosBg/btnGoTo/txtCityName")]
    CText city = null!;

    [Child("Layout/imgPosBg/txtPosiiton")]
    CText place = null!;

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
        if (value is not SampleArmy army)
            return;
        (city.text, place.text) = (army.City, army.Place);
        (troops.Max, troops.Value, troopsText.text) = (2300, army.Troops, $"{army.Troops}/2300");
        (energy.Max, energy.Value, energyText.text) = (100, army.Energy, $"{army.Energy}/100");
    }
}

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
        foreach (var list in new LoopVerticalScrollRect[] { top, bottom })
        {
            list.SetCellClass<SamplePortraitCell>();
            list.On(SamplePortraitCell.Chosen, chosen => condition.text = "Portrait " + chosen.GetInt(0));
        }
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        top.SetObjectsToFill(Enumerable.Range(1, 40).Cast<object>().ToList());
        bottom.SetObjectsToFill(Enumerable.Range(101, 140).Cast<object>().ToList());
        top.RefillCells();
        bottom.RefillCells();
    }
}

sealed class SamplePortraitCell : ScrollCellBase
{
    public const int Chosen = 1001;

    [Child("Frame")]
    CButton frame = null!;

    public override void Init()
    {
        base.Init();
        frame.Clicked.Add(() => Raise(Chosen, m_data));
    }
}
