namespace Ordovan.GameLogic.Net;

/// <summary>
/// A hero. Either one that the player owns, read from the server, or a copy of a card from the tables, which is only
/// shown. After a change on the server there is a new object, so read it again instead of keeping a reference. The
/// class for all other cards and items, <see cref="MaterialCard"/>, derives from this one.
/// </summary>
public partial class General : IRowAbout
{
    /// <summary>The list for which a hero or card was created.</summary>
    public enum ShowCardsType
    {
        None = -1,

        /// <summary>Not in use: a hero that the player owns.</summary>
        Hero = 0,

        /// <summary>An item that the player owns.</summary>
        Metrial = 1,

        /// <summary>A card in the book of all heroes.</summary>
        HerosBook = 2,

        /// <summary>A card in the book of all soldier cards.</summary>
        MetriaslBook = 3,

        /// <summary>Not in use: a guest of the pub.</summary>
        JiuGuan = 4,
    }

    /// <summary>The classes of soldiers, and other filters for lists of heroes.</summary>
    public enum SoldierType
    {
        /// <summary>Not in use: heroes with any soldiers.</summary>
        None = -1,

        SoldierType0 = (int)SoldierClass.Infantry,
        SoldierType1 = (int)SoldierClass.Cavalry,
        SoldierType2 = (int)SoldierClass.Archers,

        /// <summary>Not in use: heroes in an army.</summary>
        InArmy = 3,

        /// <summary>Not in use: heroes without an army.</summary>
        NoArmy = 4,

        /// <summary>Not in use: heroes with any soldiers.</summary>
        AllSolierType = 99,
    }

    /// <summary>
    /// The id by which lists recognise the hero, so that they keep their scroll position when the hero changes.
    /// </summary>
    object IRowAbout.About => strUID.Length > 0 ? strUID : strID;

    // ---------- identity

    /// <summary>The hero's slot: their number in the server's list of the player's heroes, from 1.</summary>
    public int objIndex;

    /// <summary>The hero's configuration id.</summary>
    public string strID = "";

    /// <summary>The id of the hero or card that the player owns. Empty for a card that is only shown.</summary>
    public string strUID = "";
    public string strName = "";

    /// <summary>The name of the card's picture.</summary>
    public string strPicID = "";
    public Card_Type nCardType;

    /// <summary>The id of the character, which all cards of the same person share.</summary>
    public int nCharacterSuitID;

    /// <summary>
    /// The soldiers that the card offers, each as a number like <see cref="nSoldierLvType"/>. Not set for the player's
    /// own heroes.
    /// </summary>
    public int[] nChangeType = [];

    /// <summary>The id of the values that the hero gains with each level.</summary>
    public int nGrowthAddID;

    /// <summary>The quality of the card. Each quality has its own colour.</summary>
    public int nColor;
    public int nLevel;

    /// <summary>The number of the hero's stars.</summary>
    public int nStage;

    /// <summary>The highest level that the hero can reach at the moment.</summary>
    public int BreachLevel;
    public long lExp;

    /// <summary>The experience that the hero needs for the next level.</summary>
    public long lMaxExp;

    /// <summary>The ids of the hero's formations, separated by commas.</summary>
    public string strFormationID = "";

    /// <summary>The quality that the hero's card shows, despite the name.</summary>
    public float Cost;

    // ---------- skills and talents

    /// <summary>
    /// The id of the hero's skill. On a hero who was created from a card it is "id:level" instead, and
    /// <see cref="skillLevel"/> is 0, so read both with <see cref="HeroManager.GetSkill"/>.
    /// </summary>
    public string strSkill = "";

    /// <summary>The id of the hero's awakened skill, or empty.</summary>
    public string strWakedSkill = "";
    public int skillLevel;

    /// <summary>The number of talent points that the player can still use for the hero.</summary>
    public int TalentPoint;

    /// <summary>The number of talent points that the hero has received so far.</summary>
    public int AllTalentPoint;

    // ---------- army

    /// <summary>The id of the hero's army, or empty.</summary>
    public string strArmyID = "";
    public string strCityUID = "";

    /// <summary>The hero's position in the army, counted from 1, or 0 without an army.</summary>
    public int nArmyIndex;

    /// <summary>The number of soldiers that the hero has now.</summary>
    public int nCurSoldiers;

    /// <summary>The number of soldiers that the hero can lead.</summary>
    public int nMaxSoldiers;

    /// <summary>The class of the hero's soldiers, as a number of <see cref="SoldierClass"/>.</summary>
    public int nSoldier;

    /// <summary>The class of soldiers that the card specifies. Not set for the player's own heroes.</summary>
    public int nColSoldierType;

    /// <summary>The kind and level of the hero's soldiers in one number. The last two digits are the level.</summary>
    public int nSoldierLvType;

    /// <summary>The time at which the hero's new soldiers arrive. Always 0, because they join immediately.</summary>
    public long lRecruitTime;

    // ---------- condition (all times are server times)

    public float nStamina;
    public int nMaxStamina;

    /// <summary>1 if the player has locked the hero, otherwise 0.</summary>
    public int ProtectState;

    public bool IsLocked => ProtectState != 0;

    /// <summary>The server time at which the hero recovers from a wound.</summary>
    public long lHurtTime;

    public bool IsWounded => GameTime.GetServerTimestamp < lHurtTime;

    /// <summary>The server time at which the hero is no longer tired.</summary>
    public long lTiredToTime;

    public bool IsTired => GameTime.GetServerTimestamp < lTiredToTime;

    // ---------- attributes and their components

    public float Attack;
    public float Defense;
    public float Policy;

    /// <summary>The hero's building skill.</summary>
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

    // ---------- profession, and work as an officer

    /// <summary>The hero's level in their profession.</summary>
    public int AJLevel;

    /// <summary>The id of the work that the hero is doing, or 0.</summary>
    public int CurEventID;

    /// <summary>The hero's experience in their profession.</summary>
    public long AJExp;

    /// <summary>The server time at which the hero's work ends, or 0.</summary>
    public long EndEventTime;

    /// <summary>The hero's profession.</summary>
    public HeroAssistDef.AssistJobType AssistJob;

    /// <summary>Whether the hero holds a post.</summary>
    public HeroAssistDef.SumState SumState;

    /// <summary>The post that the hero holds in the city.</summary>
    public HeroAssistDef.OfficerType CurOfficer;

    /// <summary>The state of the hero's work as an officer.</summary>
    public AJStateEnum AJState;

    /// <summary>The reward for the finished work: items with their numbers, separated by commas.</summary>
    public string AJGiftInfo = "";

    /// <summary>The text key of what the hero says after the work, or empty for the usual report.</summary>
    public string AJEndInfo = "";

    /// <summary>The experience in their profession that the hero gained with the last work.</summary>
    public int AJAddAJExp;

    /// <summary>The experience that the hero gained with the last work.</summary>
    public int AJAddHeroExp;

    /// <summary>By how much the last work changed the public order of the player's cities.</summary>
    public int AJAddCityStable;

    /// <summary>By how much the last work changed the prosperity of the player's cities.</summary>
    public int AJAddCityBoom;

    // ---------- values for display, not from the server

    public float obtainWeight;

    /// <summary>The chance to get this card, from 0 to 1.</summary>
    public float pubPercent;

    /// <summary>Whether the player owns the hero.</summary>
    public bool InGeneralData;

    /// <summary>Whether the card is only shown, for example in the handbook or among possible rewards.</summary>
    public bool InHandBook;

    /// <summary>The number that the card shows, such as how many of these cards the player has.</summary>
    public int nAmount;

    /// <summary>The list for which the card was created.</summary>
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

    /// <summary>Returns a copy that doesn't belong to any list of heroes or cards.</summary>
    public General Clone()
    {
        var copy = (General)MemberwiseClone();
        copy.mShowCardType = ShowCardsType.None;
        return copy;
    }
}
