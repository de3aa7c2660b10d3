/*
 * Copies a hero's properties from the server's view object into the fields of General.
 * GeneralDataView calls SetData with that object and the slot; SetData runs ReadCard,
 * ReadAttributes and ReadOffice in turn, then marks the hero as owned. The strings are the
 * server's property names and often differ from the field names, so a renamed field must keep its
 * string. Attribute totals arrive ready-made and aren't added up here.
 */
namespace Ordovan.GameLogic.Net;

// The reading of the hero's properties from the server.
public partial class General
{
    /// <summary>Reads the properties that the server sends for all cards, not only for heroes.</summary>
    protected void ReadCard(GameViewObj from)
    {
        from.QueryPropInt("Level", ref nLevel);
        // UniqueID identifies the one card that the player owns, while Config below names its
        // entry in the tables. Two cards of the same hero share strID but not strUID.
        from.QueryPropString("UniqueID", ref strUID);
        from.QueryPropString("ArmyUID", ref strArmyID);
        from.QueryPropString("Config", ref strID);
        from.QueryPropInt("SoldierType", ref nSoldier);
        from.QueryPropFloat("Atk", ref Attack);
        from.QueryPropFloat("Def", ref Defense);
        from.QueryPropFloat("Develop", ref Develop);
        from.QueryPropFloat("Policy", ref Policy);
        from.QueryPropInt("GrowthAddID", ref nGrowthAddID);
        // Stamina is a float but its maximum an int. A ref argument must have exactly the field's
        // type, so changing a field's type means changing the query method too.
        from.QueryPropFloat("Stamina", ref nStamina);
        from.QueryPropInt("MaxStamina", ref nMaxStamina);
        from.QueryPropInt64("Exp", ref lExp);
        from.QueryPropInt64("MaxExp", ref lMaxExp);
        from.QueryPropInt("SoldierCount", ref nCurSoldiers);
        from.QueryPropInt("SoldierCountMax", ref nMaxSoldiers);
        from.QueryPropInt("Color", ref nColor);
        from.QueryPropInt("Stage", ref nStage);
        from.QueryPropInt("ArmyPos", ref nArmyIndex);
        // Kept as the raw list; nFormationIDArr splits it anew on each access and drops empty
        // entries, so "3,,7" gives two ids.
        from.QueryPropString("FormationID", ref strFormationID);
        from.QueryPropFloat("Cost", ref Cost);
        // A point in time, not a duration: IsWounded compares it with the current server time, so
        // the wound ends without another read.
        from.QueryPropInt64("HurtTime", ref lHurtTime);
        from.QueryPropString("WakedSkill", ref strWakedSkill);
        from.QueryPropInt("CharacterSuitID", ref nCharacterSuitID);
        from.QueryPropInt("SoldierLvType", ref nSoldierLvType);
        from.QueryPropInt("ProtectState", ref ProtectState);

        // Skill holds id and level in one string, so it goes through a local variable. "1001:3"
        // gives strSkill "1001" and skillLevel 3, and parts after the second are ignored. With
        // fewer than two non-empty parts, as in "" or "1001:", both fields keep their earlier
        // values.
        var skill = "";
        from.QueryPropString("Skill", ref skill);
        if (skill.Split(':', StringSplitOptions.RemoveEmptyEntries) is [var id, var level, ..])
        {
            strSkill = id;
            skillLevel = Tolerant.Int(level);
        }
    }

    /// <summary>Reads all properties of a hero that the player owns.</summary>
    public void SetData(GameViewObj from, int index)
    {
        ReadCard(from);
        from.QueryPropInt64("RecruitEndTime", ref lRecruitTime);
        from.QueryPropInt64("TiredToTime", ref lTiredToTime);
        from.QueryPropInt("TalentPoint", ref TalentPoint);
        from.QueryPropInt("AllTalentPoint", ref AllTalentPoint);
        from.QueryPropInt("BreachLevel", ref BreachLevel);
        ReadAttributes(from);
        ReadOffice(from);
        // The slot comes from the caller, not from a property of the view object.
        objIndex = index;
        // The constructor for table cards leaves this false, which tells owned heroes from cards
        // that are only shown. Clone copies the flag too.
        InGeneralData = true;
    }

    /// <summary>
    /// Reads the parts behind the attributes. The totals of attack, defense, policy and develop
    /// come from ReadCard, but those of the Sub values and SiegeRatio are read here beside their
    /// parts. The sets of parts differ: Policy, Develop, SubAttack and SubDef have no Mul, and
    /// SiegeRatio has a Mul2 but no Add.
    /// </summary>
    void ReadAttributes(GameViewObj from)
    {
        from.QueryPropFloat("AtkInit", ref AtkInit);
        from.QueryPropFloat("AtkAdd", ref AtkAdd);
        from.QueryPropFloat("AtkMul", ref AtkMul);
        from.QueryPropFloat("DefInit", ref DefInit);
        from.QueryPropFloat("DefAdd", ref DefAdd);
        from.QueryPropFloat("DefMul", ref DefMul);
        from.QueryPropFloat("PolicyInit", ref PolicyInit);
        from.QueryPropFloat("PolicyAdd", ref PolicyAdd);
        from.QueryPropFloat("DevelopInit", ref DevelopInit);
        from.QueryPropFloat("DevelopAdd", ref DevelopAdd);
        from.QueryPropFloat("SubAttack", ref SubAttack);
        from.QueryPropFloat("SubAttackInit", ref SubAttackInit);
        from.QueryPropFloat("SubAttackAdd", ref SubAttackAdd);
        from.QueryPropFloat("SubDef", ref SubDef);
        from.QueryPropFloat("SubDefInit", ref SubDefInit);
        from.QueryPropFloat("SubDefAdd", ref SubDefAdd);
        from.QueryPropFloat("SubHit", ref SubHit);
        from.QueryPropFloat("SubHitInit", ref SubHitInit);
        from.QueryPropFloat("SubHitMul", ref SubHitMul);
        from.QueryPropFloat("SubHitAdd", ref SubHitAdd);
        from.QueryPropFloat("SubDodge", ref SubDodge);
        from.QueryPropFloat("SubDodgeInit", ref SubDodgeInit);
        from.QueryPropFloat("SubDodgeAdd", ref SubDodgeAdd);
        from.QueryPropFloat("SubDodgeMul", ref SubDodgeMul);
        from.QueryPropFloat("SubCrit", ref SubCrit);
        from.QueryPropFloat("SubCritInit", ref SubCritInit);
        from.QueryPropFloat("SubCritAdd", ref SubCritAdd);
        from.QueryPropFloat("SubCritMul", ref SubCritMul);
        from.QueryPropFloat("SubCritDamage", ref SubCritDamage);
        from.QueryPropFloat("SubCritDamageInit", ref SubCritDamageInit);
        from.QueryPropFloat("SubCritDamageAdd", ref SubCritDamageAdd);
        from.QueryPropFloat("SubCritDamageMul", ref SubCritDamageMul);
        from.QueryPropFloat("SubCritDef", ref SubCritDef);
        from.QueryPropFloat("SubCritDefInit", ref SubCritDefInit);
        from.QueryPropFloat("SubCritDefAdd", ref SubCritDefAdd);
        from.QueryPropFloat("SubCritDefMul", ref SubCritDefMul);
        from.QueryPropFloat("AtkResAdd", ref AtkResAdd);
        from.QueryPropFloat("DefResAdd", ref DefResAdd);
        from.QueryPropFloat("DevelopResAdd", ref DevelopResAdd);
        from.QueryPropFloat("PolicyResAdd", ref PolicyResAdd);
        from.QueryPropFloat("SiegeRatio", ref SiegeRatio);
        from.QueryPropFloat("SiegeRatioInit", ref SiegeRatioInit);
        from.QueryPropFloat("SiegeRatioMul", ref SiegeRatioMul);
        from.QueryPropFloat("SiegeRatioMul2", ref SiegeRatioMul2);
    }

    /// <summary>Reads the hero's profession, post and work as an officer.</summary>
    void ReadOffice(GameViewObj from)
    {
        from.QueryPropInt("AssistLevel", ref AJLevel);
        from.QueryPropInt64("AssistExp", ref AJExp);
        from.QueryPropInt("CurEventID", ref CurEventID);
        from.QueryPropInt64("EndEventTime", ref EndEventTime);
        from.QueryPropString("AJ_EndInfo", ref AJEndInfo);
        from.QueryPropString("AJGiftInfo", ref AJGiftInfo);
        // Easy to swap: AJAddAssistExp is the gain in the profession, AJAddExp the gain of the
        // hero.
        from.QueryPropInt("AJAddAssistExp", ref AJAddAJExp);
        from.QueryPropInt("AJAddExp", ref AJAddHeroExp);
        from.QueryPropInt("AJAddCityStable", ref AJAddCityStable);
        from.QueryPropInt("AJAddCityBoom", ref AJAddCityBoom);
        // An enum field can't be passed as a ref int, so these four go through Number. The cast
        // checks nothing: a number without a named member is stored as it is.
        AssistJob = (HeroAssistDef.AssistJobType)Number("AssistJob");
        CurOfficer = (HeroAssistDef.OfficerType)Number("CurOfficer");
        SumState = (HeroAssistDef.SumState)Number("SumState");
        AJState = (AJStateEnum)Number("AJState");

        int Number(string name)
        {
            // Starts at 0 on each call, so no value carries over from the property read before.
            var value = 0;
            from.QueryPropInt(name, ref value);
            return value;
        }
    }
}
