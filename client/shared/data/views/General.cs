namespace Ordovan.GameLogic.Net;

/// <summary>
/// A hero: one that the player owns, read from the server, or a copy of a card from the tables, made to be shown. A change on
/// the server brings a new object, so ask for it again.
/// </summary>
public partial class General : IRowAbout
{
    public enum ShowCardsType { None = -1, Hero = 0, Metrial = 1, HerosBook = 2, MetriaslBook = 3, JiuGuan = 4 }
    public enum AJStateEnum { AJS_NONE = 0, AJS_ACCEPT = 1, AJS_OVER_WAITGIFT = 2, AJS_MAX = 3 }
    public enum SoldierType { None = -1, SoldierType0 = 0, SoldierType1 = 1, SoldierType2 = 2, InArmy = 3, NoArmy = 4, AllSolierType = 99 }

    const int LastStage = 4;

    /// <summary>In lists a hero who changed stands for the one before.</summary>
    object IRowAbout.About => strUID.Length > 0 ? strUID : strID;

    // ---------- who he is

    /// <summary>The place in the view of heroes.</summary>
    public int objIndex;
    public string strID = "", strUID = "", strName = "", strPicID = "";
    public HeroManager.Card_Type nCardType;
    /// <summary>All cards of one person share it.</summary>
    public int nCharacterSuitID;
    public int[] nChangeType = [];
    public int nGrowthAddID, nColor, nLevel, nStage, BreachLevel;
    public long lExp, lMaxExp;
    public string strFormationID = "";
    public float Cost;

    // ---------- skills and talents

    public string strSkill = "", strWakedSkill = "";
    public int skillLevel, TalentPoint, AllTalentPoint;

    // ---------- his army

    public string strArmyID = "", strCityUID = "";
    public int nArmyIndex, nCurSoldiers, nMaxSoldiers;
    /// <summary>The soldiers he leads, and those that his card names.</summary>
    public int nSoldier, nColSoldierType;
    public int nSoldierLvType;

    /// <summary>What his soldiers have become since counts, not what they were at first.</summary>
    public bool Rides => (API.Serial.GetSerializer<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(nSoldierLvType) is { } line
        ? API.Serial.GetXmlSerializer<DSubSoldierTypeInfoSer>()?.GetSoldierType(line.SubType) : nSoldier) == (int)SoldierType.SoldierType1;
    public long lRecruitTime;

    // ---------- how he feels; times are the server's

    public float nStamina;
    public int nMaxStamina, ProtectState;
    public long lHurtTime, lTiredToTime;

    // ---------- attributes, and what they are made of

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

    // ---------- his work as an assistant

    public int AJLevel, CurEventID;
    public long AJExp, EndEventTime;
    public HeroAssistDef.AssistJobType AssistJob;
    public HeroAssistDef.SumState SumState;
    public HeroAssistDef.OfficerType CurOfficer;
    public AJStateEnum AJState;
    public string AJGiftInfo = "", AJEndInfo = "";
    public int AJAddAJExp, AJAddHeroExp, AJAddCityStable, AJAddCityBoom;

    // ---------- not the server's: for those who show him

    public float obtainWeight, pubPercent;
    public bool bFlag, InGeneralData, InHandBook;
    public int nAmount;
    public ShowCardsType mShowCardType = ShowCardsType.None;

    public General() { }

    /// <summary>A card to be shown. Without a soldier level type it has the card's own.</summary>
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
        nCardType = (HeroManager.Card_Type)info.ItemType;
    }

    public int[] nFormationIDArr => [.. strFormationID.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(id => Tolerant.Int(id))];

    /// <summary>Whether the player has another card like this one to give for the next stage.</summary>
    public bool CanPromote => nStage <= LastStage && API.DataService.StateRunning<MaterialInfoService>()
        && API.DataService.Get<MaterialInfoService>()!.GetMaterialCardCount(strID) > 0;

    public General Clone()
    {
        var copy = (General)MemberwiseClone();
        copy.mShowCardType = ShowCardsType.None;
        return copy;
    }
}
