namespace Common;

// A level type is an id of the table "SoldierSubTypeLv". It stands for a kind of soldiers and its level.

// ---------- orders

/// <summary>An order about one of the player's heroes. It begins with the hero's id.</summary>
public interface IHeroOrder : IMessageValues
{
    string Hero { get; }
}

/// <summary>An order that gives a hero a further star.</summary>
public sealed record AddStar : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>The card that the star costs. The server looks up the price itself.</summary>
    public required string Card { get; init; }

    /// <summary>Always 1.</summary>
    public int CardCount { get; init; } = 1;
}

/// <summary>An order that gives a hero experience from cards.</summary>
public sealed record UseExperienceCards : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>The resource that is spent with the cards. The server looks up the price itself.</summary>
    public required int Resource { get; init; }

    /// <summary>The item id of the cards.</summary>
    public required string Card { get; init; }
    public required int CardCount { get; init; }
}

/// <summary>An order that raises a hero's skill by a level.</summary>
public sealed record RaiseSkill : IHeroOrder
{
    public required string Hero { get; init; }
    public required int Skill { get; init; }

    /// <summary>The treatises that the next level costs. The server looks up the price itself.</summary>
    public required string Card { get; init; }

    public required int CardCount { get; init; }
}

/// <summary>An order that raises the level of a hero's soldiers with manuals.</summary>
public sealed record TrainSoldiers : IHeroOrder
{
    public required string Hero { get; init; }
    public required int LevelType { get; init; }

    /// <summary>The manuals that the next level costs. The server looks up the price itself.</summary>
    public required string Manual { get; init; }

    public required int ManualCount { get; init; }
}

/// <summary>
/// An order that lets another hero raise the level of soldiers in place of manuals. It is sent under the same number as
/// <see cref="TrainSoldiers"/>, and recognised by its <see cref="ValueCount"/>.
/// </summary>
public sealed record LetHeroTeach : IHeroOrder
{
    /// <summary>The number of values in the message, by which the server recognises it.</summary>
    public const int ValueCount = 3;

    public required string Hero { get; init; }
    public required int LevelType { get; init; }

    /// <summary>The id of the hero who teaches, and then leaves the player for good.</summary>
    public required string Teacher { get; init; }
}

/// <summary>An order that puts a piece of equipment on or takes it off.</summary>
public sealed record ChangeEquipment : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>The item id of the piece to put on or take off.</summary>
    public required string Piece { get; init; }
}

/// <summary>An order to forge a better piece of equipment from the one that a hero wears.</summary>
public sealed record ForgeFromWornPiece : IMessageValues
{
    /// <summary>The recipe for the new piece, as an id of the table "EquItemComprise".</summary>
    public required int Recipe { get; init; }

    /// <summary>The item id of the new piece, which is in the recipe, too.</summary>
    public required string NewPiece { get; init; }

    public required string Hero { get; init; }

    /// <summary>The item id of the piece that the hero wears.</summary>
    public required string WornPiece { get; init; }
}

/// <summary>An order that activates a bond between heroes, or raises its level.</summary>
public sealed record ActivateBond : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>The bond, as an id in the table of bonds.</summary>
    public required int Bond { get; init; }

    /// <summary>The level that the bond is to have. It can be several levels higher than now.</summary>
    public required int Level { get; init; }
}

/// <summary>An order about one of the player's heroes. It begins with the hero's slot instead of their id.</summary>
public interface IHeroSlotOrder : IMessageValues
{
    /// <summary>The hero's slot in the list of the player's heroes.</summary>
    int HeroSlot { get; }
}

/// <summary>
/// An order that gives a hero a post in the city. Sent as
/// <see cref="ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE"/>.
/// </summary>
public sealed record AppointOfficer : IHeroSlotOrder
{
    public required int HeroSlot { get; init; }

    public required HeroAssistDef.OfficerType Post { get; init; }

    /// <summary>The hero's profession, which the server knows itself.</summary>
    public required HeroAssistDef.AssistJobType Profession { get; init; }
}

/// <summary>An order about some of the soldiers that a hero leads or could lead.</summary>
public sealed record SoldierOrder : IHeroOrder
{
    public required string Hero { get; init; }
    public required int LevelType { get; init; }
}

/// <summary>An order that replaces one of a hero's formations by another one of its kind.</summary>
public sealed record ReplaceFormation : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>The formation that the hero is to know, as an id of the table "Formation".</summary>
    public required int NewFormation { get; init; }
}

/// <summary>An order that trains a hero in a camp, for experience.</summary>
public sealed record TrainHero : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary><see cref="HeroTraining.SingleTraining"/> or <see cref="HeroTraining.ContinuedTraining"/>.</summary>
    public required int Mode { get; init; }
}

/// <summary>An order that resets a hero to level 1, and gives the experience back as cards.</summary>
public sealed record ResetHero : IHeroOrder
{
    public required string Hero { get; init; }

    /// <summary>Always 3. The server doesn't read it.</summary>
    public int Unused { get; init; } = 3;
}

/// <summary>An order to forge a piece of equipment from items in the bag.</summary>
public sealed record ForgePiece : IMessageValues
{
    /// <summary>The recipe for the new piece, as an id of the table "EquItemComprise".</summary>
    public required int Recipe { get; init; }

    /// <summary>The item id of the new piece, which is in the recipe, too.</summary>
    public required string NewPiece { get; init; }
}

/// <summary>
/// An order that lets a hero learn a first profession, or change to another one. Sent as
/// <see cref="ClientMsgDefine.CLIENT_CUSTOMMSG_SELECT_ASSIST"/> or
/// <see cref="ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_JOB"/>.
/// </summary>
public sealed record LearnProfession : IHeroSlotOrder
{
    public required int HeroSlot { get; init; }
    public required HeroAssistDef.AssistJobType Profession { get; init; }
}

/// <summary>
/// An order that takes the post from a hero. Sent as
/// <see cref="ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE"/>.
/// </summary>
public sealed record RelieveOfficer : IHeroSlotOrder
{
    public required int HeroSlot { get; init; }

    /// <summary>The hero's post, which the server knows itself.</summary>
    public required HeroAssistDef.OfficerType Post { get; init; }
}

/// <summary>
/// An order that gives an officer some work. Sent as <see cref="ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT"/>.
/// </summary>
public sealed record BeginOfficerWork : IHeroSlotOrder
{
    public required int HeroSlot { get; init; }

    /// <summary>The index of the work among that which the officer offers to do.</summary>
    public required int OfferIndex { get; init; }
}

// ---------- answers

/// <summary>All soldiers that a hero can lead, now or after they are unlocked.</summary>
public sealed record LeadableSoldiers : IMessageValues
{
    public required List<HeroSoldierState> Soldiers { get; init; }
}

/// <summary>Whether a hero can lead a kind of soldiers.</summary>
public sealed record HeroSoldierState : IMessageValues
{
    public required int LevelType { get; init; }
    public required SoldierState State { get; init; }
    public required int Level { get; init; }
}

/// <summary>Whether a hero can lead certain soldiers.</summary>
public enum SoldierState
{
    /// <summary>The soldiers are on the hero's card, but must be unlocked first.</summary>
    Locked = 0,

    /// <summary>Not in use: the client's mark for soldiers that were locked before. Servers never send it.</summary>
    JustUnlocked = 1,

    /// <summary>The hero can lead the soldiers.</summary>
    Unlocked = 2,
}

/// <summary>The soldiers that a hero has just learned to lead.</summary>
public sealed record LearnedSoldiers : IMessageValues
{
    public required int LevelType { get; init; }

    /// <summary>Always 0.</summary>
    public int Unused { get; init; }

    /// <summary>Always 0.</summary>
    public int Unused2 { get; init; }
}

/// <summary>
/// Soldiers that are offered to a hero in place of their own. The player must decide whether to take them.
/// </summary>
public sealed record OfferedSoldiers : IMessageValues
{
    /// <summary>The soldiers that the hero would no longer lead.</summary>
    public required int OldSoldiers { get; init; }

    public required int NewSoldiers { get; init; }
    public required string Hero { get; init; }
}

/// <summary>A hero's formation before and after a change.</summary>
public sealed record ChangedFormation : IMessageValues
{
    /// <summary>The formation before the change. Both formations are ids of the table "Formation".</summary>
    public required int OldFormation { get; init; }

    public required int NewFormation { get; init; }
}

/// <summary>A hero's new form. Sent as <see cref="ServerMsgDefine.SERVER_CUSTOMMSG_HERO_EVOLUTION"/>.</summary>
public sealed record EvolvedHero : IMessageValues
{
    /// <summary>0 for success, which is the only result that the server sends.</summary>
    public int Result { get; init; }

    /// <summary>The id of the card of the new form.</summary>
    public required string Card { get; init; }

    public required int Level { get; init; }

    /// <summary>The id of the hero's soldiers in the table "SoldierSubTypeLv".</summary>
    public required int Soldiers { get; init; }
}

/// <summary>
/// A skill of a hero's profession that has gained a level. Sent as
/// <see cref="ServerMsgDefine.SERVER_CUSTOMMSG_AJ_SKILL_UPDATE"/>.
/// </summary>
public sealed record RaisedProfessionSkill : IMessageValues
{
    /// <summary>The hero's slot in the list of the player's heroes.</summary>
    public required int HeroSlot { get; init; }

    /// <summary>The skill, as an id of the table "AJSkill".</summary>
    public required int Skill { get; init; }

    public required int Level { get; init; }
}

/// <summary>The new level of a hero's skill.</summary>
public sealed record RaisedSkill : IMessageValues
{
    /// <summary>The skill's id.</summary>
    public required int Skill { get; init; }

    public required int Level { get; init; }
}

/// <summary>The soldiers of a hero that were promoted.</summary>
public sealed record PromotedSoldiers : IMessageValues
{
    /// <summary>The level type before the promotion.</summary>
    public required int LevelType { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }
}
