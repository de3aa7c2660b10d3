namespace Ordovan.GameLogic.Net;

/// <summary>
/// A hero. Either one that the player owns, read from the server, or a copy of a card from the tables, which is only
/// shown. After a change on the server there is a new object, so read it again instead of keeping a reference.
/// </summary>
public partial class General : IRowAbout
{
    public enum ShowCardsType
    {
        None = -1,
        Hero = 0,
        Metrial = 1,
        HerosBook = 2,
        MetriaslBook = 3,
        JiuGuan = 4,
    }

    public enum SoldierType
    {
        None = -1,
        SoldierType0 = 0,
        SoldierType1 = 1,
        SoldierType2 = 2,
        InArmy = 3,
        NoArmy = 4,
        AllSolierType = 99,
    }

    const int LastStage = 4;

    /// <summary>
    /// The id by which lists recognise the hero, so that they keep their scroll position when the hero changes.
    /// </summary>
    object IRowAbout.About => strUID.Length > 0 ? strUID : strID;

    // ---------- identity

    /// <summary>The slot in the view of heroes.</summary>
    public int objIndex;

    public string strID = "";
    public string strUID = "";
    public string strName = "";
    public string strPicID = "";
    public Card_Type nCardType;

    /// <summary>The id of the character, which all cards of the same person share.</summary>
    public int nCharacterSuitID;

    public int[] nChangeType = [];
    public int nGrowthAddID;
    public int nColor;
    public int nLevel;
    public int nStage;
    public int BreachLevel;
    public long lExp;
    public long lMaxExp;
    public string strFormationID = "";
    public float Cost;

    // ---------- skills and talents

    public string strSkill = "";
    public string strWakedSkill = "";
    public int skillLevel;
    public int TalentPoint;
    public int AllTalentPoint;

    // ---------- army

    public string strArmyID = "";
    public string strCityUID = "";
    public int nArmyIndex;
    public int nCurSoldiers;
    public int nMaxSoldiers;

    /// <summary>The type of the hero's soldiers.</summary>
    public int nSoldier;

    /// <summary>The type of soldiers that the card specifies.</summary>
    public int nColSoldierType;

    public int nSoldierLvType;

    /// <summary>
    /// Whether the hero's soldiers are cavalry. This depends on what they have been upgraded to, not on their original
    /// type.
    /// </summary>
    public bool IsCavalry =>
        (
            Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(nSoldierLvType) is { } line
                ? Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierType(line.SubType)
                : nSoldier
        ) == (int)SoldierType.SoldierType1;

    public long lRecruitTime;

    // ---------- condition (all times are server times)

    public float nStamina;
    public int nMaxStamina;
    public int ProtectState;
    public long lHurtTime;
    public long lTiredToTime;

    // ---------- attributes and their components

    public float Attack;
    public float Defense;
    public float Policy;
    public float Develop;
    public float AtkInit;
    public float AtkAdd;
    public float AtkMul;
    public float DefInit;
    public float DefAdd;
    public float DefMul;
    public float PolicyInit;
    public float PolicyAdd;
    public float DevelopInit;
    public float DevelopAdd;
    public float SubAttack;
    public float SubAttackInit;
    public float SubAttackAdd;
    public float SubDef;
    public float SubDefInit;
    public float SubDefAdd;
    public float SubHit;
    public float SubHitInit;
    public float SubHitMul;
    public float SubHitAdd;
    public float SubDodge;
    public float SubDodgeInit;
    public float SubDodgeAdd;
    public float SubDodgeMul;
    public float SubCrit;
    public float SubCritInit;
    public float SubCritAdd;
    public float SubCritMul;
    public float SubCritDamage;
    public float SubCritDamageInit;
    public float SubCritDamageAdd;
    public float SubCritDamageMul;
    public float SubCritDef;
    public float SubCritDefInit;
    public float SubCritDefAdd;
    public float SubCritDefMul;
    public float AtkResAdd;
    public float DefResAdd;
    public float DevelopResAdd;
    public float PolicyResAdd;
    public float SiegeRatio;
    public float SiegeRatioInit;
    public float SiegeRatioMul;
    public float SiegeRatioMul2;

    // ---------- work as an officer of the city

    public int AJLevel;
    public int CurEventID;
    public long AJExp;
    public long EndEventTime;
    public HeroAssistDef.AssistJobType AssistJob;
    public HeroAssistDef.SumState SumState;
    public HeroAssistDef.OfficerType CurOfficer;
    public AJStateEnum AJState;
    public string AJGiftInfo = "";
    public string AJEndInfo = "";
    public int AJAddAJExp;
    public int AJAddHeroExp;
    public int AJAddCityStable;
    public int AJAddCityBoom;

    // ---------- values for display, not from the server

    public float obtainWeight;
    public float pubPercent;
    public bool bFlag;
    public bool InGeneralData;
    public bool InHandBook;
    public int nAmount;
    public ShowCardsType mShowCardType = ShowCardsType.None;

    public General() { }

    /// <summary>Creates a card that is only shown. If the soldier level type is 0, that of the card is used.</summary>
    public General(HeroInfo? info, bool bHandBook, int nLevel, int soldierLvType)
    {
        if (info == null)
            return;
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

    public int[] nFormationIDArr =>
        [.. strFormationID.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(id => Tolerant.Int(id))];

    /// <summary>
    /// Whether the hero can be raised to the next stage, for which the player must use up another card of the same
    /// hero.
    /// </summary>
    public bool CanPromote =>
        nStage <= LastStage
        && API.DataService.StateRunning<MaterialInfoService>()
        && API.DataService.Get<MaterialInfoService>()!.GetMaterialCardCount(strID) > 0;

    public General Clone()
    {
        var copy = (General)MemberwiseClone();
        copy.mShowCardType = ShowCardsType.None;
        return copy;
    }
}
