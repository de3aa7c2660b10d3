namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the window about one of a hero's four values. The arguments are the hero and the value.
/// </summary>
public sealed class HeroPropDetailService : WindowService<HeroPropDetail>
{
    public enum PropDetailType
    {
        Atk = 0,
        Def = 1,
        Develop = 2,
        Policy = 3,
    }

    General? mGeneral;
    PropDetailType mDetailType;

    protected override HeroPropDetail? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<HeroPropDetail>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        UpdateUI(varStore);
        Listen(EventDefine.GeneralInfoDataView_Change, _ => UpdateUI());
    }

    protected override void OnShown(HeroPropDetail panel) => UpdateUI();

    /// <summary>Shows another hero or another value.</summary>
    public void UpdateUI(VarStore? varStore)
    {
        if (varStore?.GetCount() < 2)
            return;
        mGeneral = varStore?.GetObject(0) as General;
        mDetailType = (PropDetailType)(varStore?.GetInt(1) ?? 0);
        UpdateUI();
    }

    public void UpdateUI()
    {
        mGeneral = API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(mGeneral?.strUID) ?? mGeneral;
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
            $"{API.Text.GetNameString(hero.strID)} · {API.Text.GetUIString(name)} {Wording.Whole((long)value)}",
            API.Text.GetUIString(explanation),
            Lines(hero, mDetailType)
        );
    }

    /// <summary>Returns the parts of a value. Their sum is the number on the hero's page.</summary>
    static List<(string Title, string Value)> Lines(General hero, PropDetailType type)
    {
        HeroManager.Instance.GetAddProp(hero, out var attack, out var defence, out var develop, out var policy);
        var (value, added, trained, own, drill, name) = type switch
        {
            PropDetailType.Atk => (hero.Attack, attack, hero.AtkResAdd, "Hero_BaseAtk", "Res_163", "AtkAdd"),
            PropDetailType.Def => (hero.Defense, defence, hero.DefResAdd, "Hero_BaseDef", "Res_164", "DefAdd"),
            PropDetailType.Develop => (
                hero.Develop,
                develop,
                hero.DevelopResAdd,
                "Hero_BaseDevelop",
                "Res_165",
                "DevelopAdd"
            ),
            _ => (hero.Policy, policy, hero.PolicyResAdd, "Hero_BasePolicy", "Res_166", "PolicyAdd"),
        };
        var talents = API.DataService.Running<HeroTalentDataService>();
        (string Key, float Value)[] parts =
        [
            (drill, trained),
            ("HeroCardInfoPanel_HandBook", Of(HeroManager.Instance.GetBondPropDetail(hero), name)),
            ("HeroCardAdvancePanel_Title", Of(HeroManager.Instance.GetStagePropDetail(hero), name)),
            ("Hero_BaseTalent", Of(talents?.GetTalentProp(hero.objIndex), name)),
            ("Hero_FreeTalent", Of(talents?.GetFreeTalentProp(hero.objIndex), name)),
        ];
        return
        [
            (API.Text.GetUIString(own), Wording.Whole((long)(value - added))),
            .. parts
                .Append(("Hero_Rest", Math.Max(0, added - parts.Sum(static part => part.Value))))
                .Select(static part => (API.Text.GetUIString(part.Item1), "+" + Wording.Decimal(part.Item2))),
        ];

        static float Of(Dictionary<string, float>? sums, string name) => sums?.GetValueOrDefault(name) ?? 0;
    }
}
