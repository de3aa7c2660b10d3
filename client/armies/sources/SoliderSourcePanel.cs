namespace Ordovan.GameLogic.UI;

/// <summary>The window with the reserves of all cities, and above them the totals of all armies.</summary>
[Layout("SoliderSourcePanel")]
public sealed class SoliderSourcePanel : IPanel
{
    const float LeaderWidth = 236;
    const float Gap = 12;
    const float Widest = 1232;

    [Child("UIFrame/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("TopInfo")]
    SceneObject mTopInfo = null!;

    [Child("TopInfo/Corp/Btn")]
    CButton mCostCropTipBtn = null!;

    [Child("SourcePart/Scroll")]
    LoopVerticalScrollRect loopScrollRect = null!;

    [Child("Leaders")]
    LoopHorizontalScrollRect mLeaders = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mCostCropTipBtn.Clicked.Add(static () => API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_CosumingCropTip")));
        loopScrollRect.SetCellClass<SoliderSourceCellItem>();
        mLeaders.SetCellClass<ArmyGeneralInfo>();
        mLeaders.On<ArmyInfo>(ArmyGeneralInfo.OnClickHero, ArmyPanelService.Edit);
        for (var what = SoliderSourceCellItem.JUMPTO; what <= SoliderSourceCellItem.DISSOLVE; what++)
            Forward(loopScrollRect, what);
    }

    /// <param name="first">The index of the city to scroll to; -1 to stay at the current position.</param>
    public void ShowCities(List<RedifInfo> cities, int first)
    {
        loopScrollRect.SetObjectsToFill(cities);
        if (first < 0)
            loopScrollRect.RefillCells();
        else
            loopScrollRect.GoTo(first);
    }

    /// <summary>Updates the values. The cities keep their order while the window is open.</summary>
    public void FreshPanel(ArmyTotals totals)
    {
        loopScrollRect.RefreshCells();
        // Show the leaders of all armies, because the reserves are there to refill these armies.
        var leaders = API.DataService.Running<ArmyInfoService>()?.GetArmyGeneralsUID() ?? [];
        // Shrink the list to its rows, so that a few leaders appear in the middle.
        mLeaders.Box.Size = mLeaders.Box.Size with
        {
            X = Math.Clamp(leaders.Count * (LeaderWidth + Gap) - Gap, 0, Widest),
        };
        mLeaders.SetObjectsToFill(leaders);
        mLeaders.RefreshCells();
        Write("Army", $"{totals.Armies}/{totals.Most}");
        Write("Power", Wording.Amount(totals.Soldiers));
        Write("Corp", API.UITools.ResCost(totals.Hourly[0]));
        foreach (var (name, amount) in (new string[] { "Infantry", "Cavalry", "Archer" }).Zip(totals.Reserves))
            Write(name, Wording.Amount(amount));
    }

    void Write(string total, string text) =>
        mTopInfo.Transform.Find(total + "/NumText")?.Owner.Get<CText>()?.text = text;
}

/// <summary>A row with a city's place, and the reserves and the training of each soldier type.</summary>
[Layout("SoliderSourceCellItem")]
public sealed class SoliderSourceCellItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the city's place, with its X and Y on the map.</summary>
    public const int JUMPTO = 10001;

    /// <summary>Raised when the player wants to train infantry, with the arguments for the training window.</summary>
    public const int REDIFINF = 10002;

    /// <summary>Raised when the player wants to train cavalry, with the arguments for the training window.</summary>
    public const int REDIFCAV = 10003;

    /// <summary>Raised when the player wants to train archers, with the arguments for the training window.</summary>
    public const int REDIFARC = 10004;

    /// <summary>Raised when the player wants to dismiss the reserves of an outpost, with its UID.</summary>
    public const int DISSOLVE = 10005;

    [Child("City/txtCityName")]
    CText CityName = null!;

    [Child("City/restype")]
    CText CityType = null!;

    [Child("BtnPosition")]
    CButton mGoto = null!;

    [Child("BtnPosition/location")]
    CText mPosition = null!;

    [Child("Layout/{0}", From = 1, To = 3)]
    SceneObject[] places = null!;

    [Child("BtnDissolve")]
    CButton DissolveBtn = null!;

    SoldierSource[] sources = [];

    public override void Init()
    {
        base.Init();
        sources = [.. places.Select((place, kind) => new SoldierSource(place, () => Recruit(kind)))];
        mGoto.Clicked.Add(() =>
        {
            if (m_data is RedifInfo city)
                Raise(JUMPTO, city.PosX, city.PosY);
        });
        DissolveBtn.Clicked.Add(() =>
        {
            if (m_data is RedifInfo city)
                Raise(DISSOLVE, city.CityUID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RedifInfo city)
            return;
        CityName.text = city.CurPosition;
        CityType.text = API.Text.GetUIString(
            city.CityType switch
            {
                RedifInfo.Main => "Redeploy_ZhuCheng",
                RedifInfo.Sub => "UISUBCITY",
                _ => "UIEXTRACITY",
            }
        );
        var hidden = city is { PosX: 0, PosY: 0 } || RuinsBattleDataService.IsHidden(city.PosX, city.PosY);
        mPosition.text = hidden ? Wording.HiddenPlace : Wording.Place(city.PosX, city.PosY);
        for (var kind = 0; kind < sources.Length; kind++)
            sources[kind].Show(city.Of(kind), city.CityType != RedifInfo.Extra);
        DissolveBtn.Owner.SetActive(city.CityType == RedifInfo.Extra);
    }

    void Recruit(int kind)
    {
        if (m_data is not RedifInfo city)
            return;
        if (city.CityType == RedifInfo.Extra)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_SoliderSource_06"));
        else if (city.Of(kind) is { HasCamp: true } source)
            Raise(
                REDIFINF + kind,
                new RecruitRedifPanelService.Arguments(new(source.BuildType, source.BuildID), city.CityUID)
            );
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_SoliderSource_0" + (7 + kind)));
    }
}

/// <summary>The reserves and the training of one soldier type in a city.</summary>
public sealed class SoldierSource
{
    static readonly Color open = new(0.47f, 0.73f, 0.4f);
    static readonly Color closed = new(0.82f, 0.82f, 0.82f);

    [Child("Icon")]
    SceneObject icon = null!;

    [Child("NumTxt")]
    CText count = null!;

    [Child("Recruit")]
    SceneObject recruiting = null!;

    [Child("Recruit/Slider")]
    Slider slider = null!;

    [Child("Recruit/Slider/SliderText")]
    CText timer = null!;

    [Child("BtnRecruit")]
    CButton button = null!;

    [Child("BtnRecruit/txtRecruit")]
    CText label = null!;

    [Child("BtnRecruit/imgAdd")]
    CImage add = null!;

    [Child("BtnRecruit/imgAdd")]
    TweenScale pulse = null!;

    public SoldierSource(SceneObject root, Action recruit)
    {
        Layouts.Bind(this, root);
        button.Clicked.Add(recruit);
    }

    /// <param name="canTrain">Whether the city can train soldiers. Outposts can't, and show only the reserves that they
    /// have.</param>
    public void Show(RedifItemData source, bool canTrain)
    {
        count.text = Wording.FullAmount(source.RedifCount);
        icon.SetActive(canTrain || source.RedifCount > 0);
        count.Owner.SetActive(icon.ActiveSelf);
        recruiting.SetActive(canTrain && source.bRedifing);
        button.Owner.SetActive(canTrain && !source.bRedifing);
        label.text = API.Text.GetUIString(source.HasCamp ? "UI_SoliderSource_04" : "UI_SoliderSource_10");
        label.Color = add.Color = source.HasCamp ? open : closed;
        pulse.RunWhile(source.HasCamp);
        if (!source.bRedifing)
            Countdown.End(timer);
        else
            Countdown.Start(timer, source.EndRedifTime, onChange: left =>
            {
                timer.text = left > 0 ? API.Text.GetUIString("UI_SoliderSource_05", Countdown.Write(left)) : "";
                slider.Value = 1 - left / (float)Math.Max(1, source.EndRedifTime - source.StartRedifTime);
            });
    }
}
