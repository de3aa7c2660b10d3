using Common;

namespace Server.World;

// The rows of tables. The .tsv files say which columns they have, see Things.cs.

/// <summary>A skill that the hero has in their profession.</summary>
[Rows("heroes", "AssistSkillRec", "ProfessionSkills")]
public sealed partial class ProfessionSkill;

/// <summary>Work that the hero, as an officer, offers to do: a row of the table "AJEvent".</summary>
[Rows("heroes", "EventRec", "OfferedWork")]
public sealed partial class WorkOffer;

/// <summary>A book from which the hero has learned a talent.</summary>
[Rows("heroes", "TalentBookRec", "TalentBooks")]
public sealed partial class TalentBook;

/// <summary>A talent of the hero, and its level.</summary>
[Rows("heroes", "TalentTreeRec", "Talents")]
public sealed partial class Talent;

/// <summary>A bond of the hero with others, and its level.</summary>
[Rows("heroes", "bond_rec", "Bonds")]
public sealed partial class HeroBond;

/// <summary>A piece of equipment that the hero wears.</summary>
[Rows("heroes", "equipment_rec", "Equipment")]
public sealed partial class WornPiece;

/// <summary>A line of soldiers that the hero can lead, and their level.</summary>
[Rows("heroes", "soldier_type_rec", "SoldierTypes")]
public sealed partial class LeadableSoldier;

/// <summary>A post in the city, and the officer who holds it.</summary>
[Rows("player", "OfficerRec", "Posts")]
public sealed partial class Post;

/// <summary>How much a guest of the pub trusts the player.</summary>
[Rows("player", "PubFavorRec", "TrustOfHeroes")]
public sealed partial class HeroTrust;

/// <summary>A guest of the pub, or one who has already left it.</summary>
[Rows("player", "PubRecruitRec", "PubGuests")]
public sealed partial class PubGuest
{
    public bool IsSeated => State == CARD_STATUS.CARD_STATUS_NORMAL;
}

/// <summary>A letter with which the player can invite guests to the pub.</summary>
[Rows("player", "pub_cardpack_refresh_rec", "PubLetters")]
public sealed partial class PubLetter;

/// <summary>A card or item that the player has or once had. The handbook shows the heroes among them.</summary>
[Rows("player", "hero_history_rec", "SeenHeroes")]
public sealed partial class SeenHero;

/// <summary>The player's progress in a hero task.</summary>
[Rows("player", "herow_type_count_rec", "HeroWelfareTasks")]
public sealed partial class HeroWelfareTask : IProgress;

/// <summary>
/// A talent that a hero has learned from a book. The rules read <see cref="Hero.TalentBooks"/> instead. This list is
/// for the client, where no window shows it yet.
/// </summary>
[Rows("player", "skill_learn_rec", "LearnedTalents")]
public sealed partial class LearnedTalent;

/// <summary>The progress towards a skill. Not in use.</summary>
[Rows("player", "skill_storage_rec", "SkillProgress")]
public sealed partial class SkillProgressRow;

/// <summary>Experience from the idle rewards, which the hero gets when the player collects them.</summary>
[Rows("player", "BattleField_Hero_Rec", "IdleExperience")]
public sealed partial class IdleExperience;

/// <summary>An item in the idle rewards that the player hasn't collected yet.</summary>
[Rows("player", "BattleField_Item_Rec", "IdleItems")]
public sealed partial class IdleItem;
