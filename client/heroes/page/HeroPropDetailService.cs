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
        var (name, explanation, value) = mDetailType switch
        {
            PropDetailType.Atk => ("HeroCardInfoPanel_Attack", "attack_desc", hero.Attack),
            PropDetailType.Def => ("HeroCardInfoPanel_Defend", "defend_desc", hero.Defense),
            PropDetailType.Develop => ("HeroCardInfoPanel_Speed", "speed_desc", hero.Develop),
            _ => ("HeroCardInfoPanel_Politics", "politics_desc", hero.Policy),
        };
        panel.Show(
            $"{API.Text.GetNameString(hero.strID)} · {API.Text.GetUIString(name)} {Wording.FullAmount((long)value)}",
            API.Text.GetUIString(explanation),
            GetLines(hero, mDetailType)
        );
    }

    /// <summary>Returns the parts of a value. Their sum is the number on the hero's page.</summary>
    static List<(string Title, string Value)> GetLines(General hero, PropDetailType type)
    {
        HeroManager.Instance.GetAddProp(hero, out var attack, out var defence, out var develop, out var policy);
        return type switch
        {
            PropDetailType.Atk => GetLines(
                hero,
                "AtkAdd",
                hero.Attack,
                attack,
                "Hero_BaseAtk",
                hero.AtkResAdd,
                "Res_163" // "Master training"
            ),
            PropDetailType.Def => GetLines(
                hero,
                "DefAdd",
                hero.Defense,
                defence,
                "Hero_BaseDef",
                hero.DefResAdd,
                "Res_164" // "Master training"
            ),
            PropDetailType.Develop => GetLines(
                hero,
                "DevelopAdd",
                hero.Develop,
                develop,
                "Hero_BaseDevelop",
                hero.DevelopResAdd,
                "Res_165" // "Master training"
            ),
            // "Master training"
            _ => GetLines(hero, "PolicyAdd", hero.Policy, policy, "Hero_BasePolicy", hero.PolicyResAdd, "Res_166"),
        };
    }

    /// <summary>
    /// Returns a line for each part of a value, such as the bonuses from masters, bonds, stars and talents.
    /// </summary>
    /// <param name="bonusName">The name of the value's bonuses in the configuration.</param>
    /// <param name="value">The value with all bonuses.</param>
    /// <param name="bonuses">The sum of all bonuses.</param>
    /// <param name="masterBonus">The part of the bonuses that masters have taught the hero.</param>
    static List<(string Title, string Value)> GetLines(
        General hero,
        string bonusName,
        float value,
        float bonuses,
        string baseKey,
        float masterBonus,
        string masterKey
    )
    {
        var talents = API.DataService.Running<HeroTalentDataService>();
        (string Key, float Value)[] knownBonuses =
        [
            (masterKey, masterBonus),
            ("HeroCardInfoPanel_HandBook", GetBonus(HeroManager.Instance.GetBondPropDetail(hero))),
            ("HeroCardAdvancePanel_Title", GetBonus(HeroManager.Instance.GetStagePropDetail(hero))),
            ("Hero_BaseTalent", GetBonus(talents?.GetTalentProp(hero.objIndex))),
            ("Hero_FreeTalent", GetBonus(talents?.GetFreeTalentProp(hero.objIndex))),
        ];
        var otherBonuses = Math.Max(0, bonuses - knownBonuses.Sum(static bonus => bonus.Value));
        return
        [
            (API.Text.GetUIString(baseKey), Wording.FullAmount((long)(value - bonuses))),
            .. knownBonuses.Select(static bonus => CreateLine(bonus.Key, bonus.Value)),
            CreateLine("Hero_Rest", otherBonuses),
        ];

        static (string, string) CreateLine(string key, float bonus) =>
            (API.Text.GetUIString(key), "+" + Wording.Decimal(bonus));

        float GetBonus(Dictionary<string, float>? sums) => sums?.GetValueOrDefault(bonusName) ?? 0;
    }
}
