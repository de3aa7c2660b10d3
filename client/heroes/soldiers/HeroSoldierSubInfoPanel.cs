namespace Ordovan.GameLogic.UI;

/// <summary>The values of soldiers at one level, with the bonuses from a hero.</summary>
[Layout("HeroSoldierInfoPanel", "UI/SubUI")]
public sealed class HeroSoldierSubInfoPanel(SceneObject go, int deep) : ISubUI(go, deep)
{
    const int Percent = 100;

    [Child("Name")]
    CText mName = null!;

    [Child("Level")]
    CText mLevel = null!;

    [Child("SoldierSubClass")]
    CText mSubClass = null!;

    [Child("Photo")]
    SceneObject mPhoto = null!;

    [Child("Source")]
    SceneObject mSource = null!;

    [Child("Source/FoodValue")]
    CText mFood = null!;

    [Child("Source/WoodValue")]
    CText mWood = null!;

    [Child("Source/IronValue")]
    CText mIron = null!;

    [Child("LayOut")]
    Transform mLines = null!;

    [Child("SkillIcon")]
    CRawImage mSkillIcon = null!;

    [Child("SkillLevel")]
    CText mSkillLevel = null!;

    [Child("SkillDesc")]
    CText mSkillDesc = null!;

    /// <summary>The text of each line, and a number for comparisons: the higher, the better.</summary>
    readonly Dictionary<string, (string Text, float Worth)> lines = [];

    /// <summary>The soldiers whose figure was created last.</summary>
    int figureType;

    /// <summary>Shows the values of soldiers.</summary>
    /// <param name="soldiers">An id of the table "SoldierSubTypeLv".</param>
    /// <param name="hero">The hero whose bonuses are added, or null.</param>
    public void Show(int soldiers, General? hero)
    {
        Open(null);
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(soldiers) is not { } row)
            return;
        ShowSoldierInfo(row, hero);
        ShowFigure(row.SubType);
        ShowRecruitCost(soldiers);
    }

    /// <summary>Shows the soldiers as they look in battle, which is the same at each level.</summary>
    void ShowFigure(int subType)
    {
        if (figureType == subType)
            return;
        figureType = subType;
        for (var i = mPhoto.Transform.Count - 1; i >= 0; i--)
            EngineObject.DestroyNow(mPhoto.Transform[i].Owner);
        API.UITools.SetSoldierModleIcon(mPhoto, subType, UIDeep);
    }

    /// <summary>
    /// Colours the values that differ from those of other soldiers: green if they are better, red if they are worse.
    /// </summary>
    public void CompareWith(HeroSoldierSubInfoPanel others)
    {
        foreach (var (name, (text, worth)) in lines)
            if (others.lines.TryGetValue(name, out var other) && other.Text != text)
                mLines.Find(name)!.Owner.Get<CText>()!.text = API.Text.GetUIString(
                    worth < other.Worth ? "StaticsFontColorRed" : "StaticsFontColorGreen",
                    text
                );
    }

    void ShowSoldierInfo(SoldierLvTypeInfo row, General? hero)
    {
        mName.text = API.Text.GetNameString("SoldierUpgrade" + row.SubType);
        mLevel.text = API.Text.GetUIString("Global_Level", row.Level);
        mSubClass.text = API.Text.GetUIString(
            "SoldierSubClass" + (int)(Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierSubClass(row.SubType) ?? 0)
        );
        ShowSkill(row.TypeSkill);

        // The game's design rounds bonuses up here, but rounds the sums down on the hero's page.
        AddLine(
            "Attack",
            "HeroSoldierUnLockPanel_Attack",
            AddBonus(row.SubAttack, MathF.Ceiling(hero?.SubAttackAdd ?? 0))
        );
        AddLine("Defend", "HeroSoldierUnLockPanel_Defend", AddBonus(row.SubDef, MathF.Ceiling(hero?.SubDefAdd ?? 0)));
        AddLine("Speed", "HeroSoldierUnLockPanel_Speed", HigherIsBetter(row.SubSpeed));
        AddLine("Cost", "HeroSoldierUnLockPanel_Cost", LowerIsBetter(row.SubCost));
        AddLine(
            "Food",
            "HeroSoldierUnLockPanel_ConsumeFood",
            LowerIsBetter(
                row.SoldierConsume.Find(static used => used.ItemName == (int)ResType.RESOURCE_TYPE_CROP)?.ItemVaule ?? 0
            )
        );
        AddLine("Aftd", "HeroSoldierUnLockPanel_Aftd", HigherIsBetter(row.SiegeRatio));
        AddLine("Transfer", "HeroSoldierUnLockPanel_Transfer", HigherIsBetter(row.CarryRes));
        ShowWeapons(row);

        AddChance(
            "Dodge",
            "HeroSoldierUnLockPanel_Dodge",
            row.SubDodgeInit,
            hero?.SubDodgeAdd ?? 0,
            hero?.SubDodgeMul ?? 0
        );
        AddChance("Hit", "HeroSoldierUnLockPanel_Hit", row.SubHitInit, hero?.SubHitAdd ?? 0, hero?.SubHitMul ?? 0);
        AddChance("Crit", "HeroSoldierUnLockPanel_Crit", row.SubCritInit, hero?.SubCritAdd ?? 0, hero?.SubCritMul ?? 0);
        AddLine(
            "SubCritDef",
            "UI_SubCritDef",
            FormatChance(row.SubCritDefInit, hero is null ? 0 : hero.SubCritDef - hero.SubCritDefInit)
        );
        AddLine(
            "SubCritDamage",
            "UI_SubCritDamage",
            FormatChance(row.SubCritDamageInit, hero is null ? 0 : hero.SubCritDamage - hero.SubCritDamageInit)
        );
    }

    /// <summary>Shows the special skill of these soldiers.</summary>
    void ShowSkill(SI_ItemInfo? typeSkill)
    {
        var skill = Tables.Get<SkillInfoSerializer>()?.GetSkillInfoById(typeSkill?.ItemName);
        mSkillIcon.Owner.SetActive(skill is not null);
        mSkillLevel.text = skill is null ? "" : API.Text.GetUIString("HeroCardInfoPanel_Level", typeSkill!.ItemVaule);
        mSkillDesc.text = skill is null ? "" : API.UITools.GetSkillLevelDesc(skill, typeSkill!.ItemVaule);
        if (skill is not null)
            API.UITools.SetSkillImage(mSkillIcon, skill.TextureName);
    }

    void ShowWeapons(SoldierLvTypeInfo row)
    {
        // Soldiers with fewer shots than this count as fighting hand to hand.
        const int minShots = 4;
        var unit = API.Text.GetGameConfigFloat("Attack_Distance_Unit");
        var reach = row.SubAmmoAmount < minShots ? row.SubMeleeAtkDis : row.SubRemoteAtkDis;
        AddLine(
            "Distance",
            "HeroSoldierUnLockPanel_Distance",
            ((unit > 0 ? reach / unit : reach).ToString("0.0", Language.Culture), reach)
        );
        AddLine(
            "MelleAtkSpeed",
            "HeroSoldierUnLockPanel_MelleAttSpeed",
            LowerIsBetter(ToSeconds(row.SubMeleeAtkSpeed))
        );
        // Soldiers who can't shoot count as slower than all others.
        AddLine(
            "RemoteAttSpeed",
            "HeroSoldierUnLockPanel_RemoteAttSpeed",
            row.SubAmmoAmount > 0 ? LowerIsBetter(ToSeconds(row.SubRemoteAtkSpeed)) : (0, float.MinValue)
        );
        AddLine("Ammo", "HeroSoldierUnLockPanel_Ammo", HigherIsBetter(row.SubAmmoAmount));
        foreach (var shooting in new string[] { "RemoteAttSpeed", "Ammo" })
            mLines.Find(shooting)!.Owner.SetActive(row.SubAmmoAmount > 0);
    }

    /// <summary>Shows what it costs to recruit one of these soldiers.</summary>
    void ShowRecruitCost(int soldierLvType)
    {
        var cost = Tables.Get<CorpsCostSerializer>()?.GetCorpsCostInfo(soldierLvType)?.CostRes;
        mSource.SetActive(cost is not null);
        if (cost is null)
            return;
        mFood.text = Wording.FullAmount(cost.Crop);
        mWood.text = Wording.FullAmount(cost.Wood);
        mIron.text = Wording.FullAmount(cost.Metal);
    }

    void AddLine(string name, string key, (object Shown, float Worth) value)
    {
        lines[name] = (API.Text.GetUIString(key, value.Shown), value.Worth);
        mLines.Find(name)!.Owner.Get<CText>()!.text = lines[name].Text;
    }

    /// <param name="bonus">The hero's fixed bonus, as a fraction of 1 like the chance.</param>
    /// <param name="increase">The hero's bonus in percent of the chance.</param>
    void AddChance(string name, string key, float chance, float bonus, float increase) =>
        AddLine(name, key, FormatChance(chance, bonus + chance * increase / Percent));

    static (object, float) HigherIsBetter(float value) => (value, value);

    static (object, float) LowerIsBetter(float value) => (value, -value);

    static (object, float) AddBonus(float value, float bonus) =>
        (MathF.Floor(value) + (bonus != 0 ? "+" + Wording.Decimal(bonus) : ""), value + bonus);

    /// <summary>Returns the text for a chance in percent. The configuration has it as a fraction of 1.</summary>
    static (object, float) FormatChance(float value, float bonus)
    {
        var bonusPercent = MathF.Round(bonus * Percent);
        return (
            bonusPercent == 0
                ? Wording.Percent(MathF.Round(value * Percent))
                : $"{MathF.Round(value * Percent)}+{Wording.Percent(bonusPercent)}",
            value + bonus
        );
    }

    /// <summary>Converts thousandths of a second to seconds with one decimal place.</summary>
    static float ToSeconds(int thousandths)
    {
        const int tenth = 100;
        return thousandths / tenth / 10f;
    }
}
