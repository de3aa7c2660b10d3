namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window about one of a hero's four values.</summary>
public sealed class HeroPropDetailService : WindowService<HeroPropDetail>
{
    /// <summary>The four values of a hero: attack, defence, development and politics.</summary>
    public enum PropDetailType
    {
        Atk = 0,
        Def = 1,

        /// <summary>The hero's value for building, and for breaking walls.</summary>
        Develop = 2,

        /// <summary>The hero's value for politics.</summary>
        Policy = 3,
    }

    /// <summary>The hero, and which of their values the window explains.</summary>
    public sealed record Arguments(General Hero, PropDetailType Value);

    General? mGeneral;
    PropDetailType mDetailType;

    protected override HeroPropDetail? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<HeroPropDetail>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is { } arguments)
            UpdateUI(arguments);
        Listen(EventDefine.GeneralInfoDataView_Change, _ => UpdateUI());
    }

    protected override void OnShown(HeroPropDetail panel) => UpdateUI();

    /// <summary>Shows another hero or another value.</summary>
    public void UpdateUI(Arguments arguments)
    {
        mGeneral = arguments.Hero;
        mDetailType = arguments.Value;
        UpdateUI();
    }

    /// <summary>Shows the value and its parts again after the hero has changed.</summary>
    public void UpdateUI()
    {
        mGeneral = GeneralInfoService.GetLatest(mGeneral);
        if (mGeneral is not { } hero || Shown is not { } panel)
            return;
        var value = GetValue(hero, mDetailType);
        var name = API.Text.GetUIString(value.NameKey);
        panel.Show(
            $"{API.Text.GetNameString(hero.strID)} · {name} {Wording.FullAmount((long)value.Amount)}",
            API.Text.GetUIString(value.ExplanationKey),
            GetLines(hero, value)
        );
    }

    /// <summary>One of a hero's four values, and the keys of the texts about it.</summary>
    /// <param name="Amount">The value with all bonuses.</param>
    /// <param name="Bonuses">The sum of all bonuses.</param>
    /// <param name="MasterBonus">The part of the bonuses that masters have taught the hero.</param>
    /// <param name="BonusName">The name of the value's bonuses in the configuration.</param>
    sealed record HeroValue(
        float Amount,
        float Bonuses,
        float MasterBonus,
        string BonusName,
        string NameKey,
        string ExplanationKey,
        string BaseKey,
        string MasterKey
    );

    static HeroValue GetValue(General hero, PropDetailType type)
    {
        HeroManager.Instance.GetAddProp(hero, out var attack, out var defence, out var develop, out var policy);
        return type switch
        {
            PropDetailType.Atk => new(
                Amount: hero.Attack,
                Bonuses: attack,
                MasterBonus: hero.AtkResAdd,
                BonusName: "AtkAdd",
                NameKey: "HeroCardInfoPanel_Attack",
                ExplanationKey: "attack_desc",
                BaseKey: "Hero_BaseAtk",
                MasterKey: "Res_163" // "Master training"
            ),
            PropDetailType.Def => new(
                Amount: hero.Defense,
                Bonuses: defence,
                MasterBonus: hero.DefResAdd,
                BonusName: "DefAdd",
                NameKey: "HeroCardInfoPanel_Defend",
                ExplanationKey: "defend_desc",
                BaseKey: "Hero_BaseDef",
                MasterKey: "Res_164" // "Master training"
            ),
            PropDetailType.Develop => new(
                Amount: hero.Develop,
                Bonuses: develop,
                MasterBonus: hero.DevelopResAdd,
                BonusName: "DevelopAdd",
                NameKey: "HeroCardInfoPanel_Speed",
                ExplanationKey: "speed_desc",
                BaseKey: "Hero_BaseDevelop",
                MasterKey: "Res_165" // "Master training"
            ),
            _ => new(
                Amount: hero.Policy,
                Bonuses: policy,
                MasterBonus: hero.PolicyResAdd,
                BonusName: "PolicyAdd",
                NameKey: "HeroCardInfoPanel_Politics",
                ExplanationKey: "politics_desc",
                BaseKey: "Hero_BasePolicy",
                MasterKey: "Res_166" // "Master training"
            ),
        };
    }

    /// <summary>
    /// Returns a line for each part of a value, such as the bonuses from masters, bonds, stars and talents. Their sum is
    /// the number on the hero's page.
    /// </summary>
    static List<(string Title, string Value)> GetLines(General hero, HeroValue value)
    {
        var talents = API.DataService.Running<HeroTalentDataService>();
        (string Key, float Value)[] knownBonuses =
        [
            (value.MasterKey, value.MasterBonus),
            ("HeroCardInfoPanel_HandBook", GetBonus(HeroManager.Instance.GetBondPropDetail(hero))),
            ("HeroCardAdvancePanel_Title", GetBonus(HeroManager.Instance.GetStagePropDetail(hero))),
            ("Hero_BaseTalent", GetBonus(talents?.GetTalentProp(hero.objIndex))),
            ("Hero_FreeTalent", GetBonus(talents?.GetFreeTalentProp(hero.objIndex))),
        ];
        var otherBonuses = Math.Max(0, value.Bonuses - knownBonuses.Sum(static bonus => bonus.Value));
        return
        [
            (API.Text.GetUIString(value.BaseKey), Wording.FullAmount((long)(value.Amount - value.Bonuses))),
            .. knownBonuses.Select(static bonus => CreateLine(bonus.Key, bonus.Value)),
            CreateLine("Hero_Rest", otherBonuses),
        ];

        static (string, string) CreateLine(string key, float bonus) =>
            (API.Text.GetUIString(key), "+" + Wording.Decimal(bonus));

        float GetBonus(Dictionary<string, float>? sums) => sums?.GetValueOrDefault(value.BonusName) ?? 0;
    }
}
