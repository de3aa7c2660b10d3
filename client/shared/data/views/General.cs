namespace Ordovan.GameLogic.Net;

/// <summary>
/// A hero. Either one that the player owns, read from the server, or a copy of a card from the tables, which is only shown. After a change
/// on the server there is a new object, so read it again instead of keeping a reference.
/// </summary>
public partial class General : IRowAbout
{
    public enum ShowCardsType { None = -1, Hero = 0, Metrial = 1, HerosBook = 2, MetriaslBook = 3, JiuGuan = 4 }
    public enum SoldierType { None = -1, SoldierType0 = 0, SoldierType1 = 1, SoldierType2 = 2, InArmy = 3, NoArmy = 4, AllSolierType = 99 }

    const int LastStage = 4;

    /// <summary>Identifies the hero in lists, so that a list keeps its scroll position when the hero changes.</summary>
    object IRowAbout.About => strUID.Length > 0 ? strUID : strID;

    // ---------- identity

    /// <summary>The slot in the view of heroes.</summary>
    public int objIndex;
    public string strID = "", strUID = "", strName = "", strPicID = "";
    public Card_Type nCardType;
    /// <summary>The id of the character, which all cards of the same person share.</summary>
    public int nCharacterSuitID;
    public int[] nChangeType = [];
    public int nGrowthAddID, nColor, nLevel, nStage, BreachLevel;
    public long lExp, lMaxExp;
    public string strFormationID = "";
    public float Cost;

    // ---------- skills and talents

    public string strSkill = "", strWakedSkill = "";
    public int skillLevel, TalentPoint, AllTalentPoint;

    // ---------- army

    public string strArmyID = "", strCityUID = "";
    public int nArmyIndex, nCurSoldiers, nMaxSoldiers;
    /// <summary>The type of the hero's soldiers.</summary>
    public int nSoldier;
    /// <summary>The type of soldiers that the card specifies.</summary>
    public int nColSoldierType;
    public int nSoldierLvType;

    /// <summary>
    /// Whether the hero's soldiers are cavalry. This depends on what they have been upgraded to, not on their original type.
    /// </summary>
    public bool IsCavalry => (API.Serial.GetSerializer<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(nSoldierLvType) is { } line
        ? API.Serial.GetXmlSerializer<DSubSoldierTypeInfoSer>()?.GetSoldierType(line.SubType) : nSoldier) == (int)SoldierType.SoldierType1;
    public long lRecruitTime;

    // ---------- condition (all times are server times)

    public float nStamina;
    public int nMaxStamina, ProtectState;
    public long lHurtTime, lTiredToTime;

    // ---------- attributes and their components

    public float Attack, Defense, Policy, Develop;
    public float AtkInit, AtkAdd, AtkMul, DefInit, DefAdd,
        DefMul, PolicyInit, PolicyAdd, DevelopInit, DevelopAdd;
    public float SubAttack, SubAttackInit, SubAttackAdd, SubDef, SubDefInit,
        SubDefAdd, SubHit, SubHitInit, SubHitMul, SubHitAdd,
        SubDodge, SubDodgeInit, SubDodgeAdd, SubDodgeMul, SubCrit,
        SubCritInit, SubCritAdd, SubCritMul, SubCritDamage, SubCritDamageInit,
        SubCritDamageAdd, SubCritDamageMul, SubCritDef, SubCritDefInit, SubCritDefAdd,
        SubCritDefMul;
    public float AtkResAdd, DefResAdd, DevelopResAdd, PolicyResAdd;
    public float SiegeRatio, SiegeRatioInit, SiegeRatioMul, SiegeRatioMul2;

    // ---------- work as an assistant

    public int AJLevel, CurEventID;
    public long AJExp, EndEventTime;
    public HeroAssistDef.AssistJobType AssistJob;
    public HeroAssistDef.SumState SumState;
    public HeroAssistDef.OfficerType CurOfficer;
    public AJStateEnum AJState;
    public string AJGiftInfo = "", AJEndInfo = "";
    public int AJAddAJExp, AJAddHeroExp, AJAddCityStable, AJAddCityBoom;

    // ---------- values for display, not from the server

    public float obtainWeight, pubPercent;
    public bool bFlag, InGeneralData, InHandBook;
    public int nAmount;
    public ShowCardsType mShowCardType = ShowCardsType.None;

    public General() { }

    /// <summary>Creates a card that is only shown. If the soldier level type is 0, that of the card is used.</summary>
    public General(HeroInfo? info, bool bHandBook, int nLevel, int soldierLvType)
    {
        if (info == null) return;
        InHandBook = bHandBook;
        strPicID = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(info.ID)?.ImgBg ?? "";
        strID = info.ID;
        nCharacterSuitID = info.CharacterSuitID;
        this.nLevel = nLevel;
        nSoldierLvType = soldierLvType == 0 ? info.SoldierLvType : soldierLvType;
        nColor = info.Color;
        Cost = info.CostInit;
        nGrowthAddID = info.GrowthAddID;
        Attack = info.AtkInit;
        Defense = info.DefInit;
        Develop = info.DevelopInit;
        Policy = info.PolicyInit;
        strFormationID = info.FormationID;
        nChangeType = [.. info.ChangeType];
        nSoldier = nColSoldierType = info.ColSoldierType;
        strSkill = info.Skill;
        nCardType = (Card_Type)info.ItemType;
    }

    public int[] nFormationIDArr => [.. strFormationID.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(id => Tolerant.Int(id))];

    /// <summary>Whether the player has another card like this one, which can be used up for the next stage.</summary>
    public bool CanPromote => nStage <= LastStage && API.DataService.StateRunning<MaterialInfoService>()
        && API.DataService.Get<MaterialInfoService>()!.GetMaterialCardCount(strID) > 0;

    public General Clone()
    {
        var copy = (General)MemberwiseClone();
        copy.mShowCardType = ShowCardsType.None;
        return copy;
    }
}
