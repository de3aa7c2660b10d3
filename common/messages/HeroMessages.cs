namespace Common;

/// <summary>
/// Orders about a hero and the soldiers that they lead. Each order begins with the hero's id. A kind of soldiers is
/// given by its id in the table "SoldierSubTypeLv".
/// </summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_CULTIVATE)]
public enum HeroOrders
{
    /// <summary>Gives the hero a further star, for a card of the same hero: <see cref="AddStar"/>.</summary>
    CS_SUB_MSG_STAGE_UP = 0,

    /// <summary>Gives the hero experience from cards: <see cref="UseExperienceCards"/>.</summary>
    CS_SUB_MSG_LEVEL_UP_EXP = 1,

    /// <summary>Raises the hero's skill: <see cref="RaiseSkill"/>.</summary>
    CS_SUB_MSG_SKILL_UP = 2,

    /// <summary>Unlocks soldiers that are on the hero's card: <see cref="SoldierOrder"/>.</summary>
    CS_SUB_MSG_UNLOCK_SOLIDIER = 3,

    /// <summary>Lets the hero lead other soldiers that they know: <see cref="SoldierOrder"/>.</summary>
    CS_SUB_MSG_CHANGE_SOLIDER = 4,

    /// <summary>
    /// Raises the level of soldiers: <see cref="TrainSoldiers"/>. If the message has one value less, another hero
    /// teaches them: <see cref="LetHeroTeach"/>.
    /// </summary>
    CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP = 5,

    /// <summary>Not in use: asks which soldiers the hero knows and can unlock. Values: hero id.</summary>
    CS_SUB_MSG_REQUEST_SOLDIER_TYPE = 6,

    /// <summary>Trains the hero in a camp, for experience: <see cref="TrainHero"/>.</summary>
    CS_SUB_MSG_HERO_TRAIN = 7,

    /// <summary>Resets the hero to level 1, and gives the experience back as cards: <see cref="ResetHero"/>.</summary>
    CS_SUB_MSG_CHANGE_RESET_HERO = 8,

    /// <summary>Not in use: turns a hero into experience for soldiers.</summary>
    CS_SUB_MSG_TURN_TO_SOLDIER_EXP = 9,

    /// <summary>
    /// Locks the hero, so that they can't be given away by mistake, or unlocks them. Values: hero id.
    /// </summary>
    CS_SUB_MSG_CHANGE_LOCK_STATE = 10,

    /// <summary>Promotes soldiers to a better kind: <see cref="SoldierOrder"/>.</summary>
    CS_SUB_MSG_SOLDIER_EVOLUTION = 11,

    /// <summary>
    /// Teaches the hero to lead random new soldiers. Values: <see cref="SoldierOrder"/> with soldiers of the
    /// subclass to learn, which the server knows itself.
    /// </summary>
    CS_SUB_MSG_SOLDIER_STUDY = 12,

    /// <summary>
    /// Offers the hero random soldiers in place of others that they know. Values: <see cref="SoldierOrder"/> with the
    /// soldiers to give up.
    /// </summary>
    CS_SUB_MSG_SOLDIER_REPLACE = 13,

    /// <summary>
    /// Decides whether the hero takes the offered soldiers. Values: <see cref="SoldierOrder"/> with the soldiers that
    /// the hero is to lead, which are the offered ones or the old ones.
    /// </summary>
    CS_SUB_MSG_SOLDIER_REPLACE_OK = 14,

    /// <summary>Raises the hero's level cap. Values: hero id.</summary>
    CS_SUB_MSG_LEVEL_BREAH = 15,

    /// <summary>
    /// Replaces one of the hero's formations by a better one of its kind: <see cref="ReplaceFormation"/>.
    /// </summary>
    CS_SUB_MSG_FORMATION_UP = 16,

    /// <summary>
    /// Replaces one of the hero's formations by the basic one of its kind: <see cref="ReplaceFormation"/>.
    /// </summary>
    CS_SUB_MSG_FORMATION_RESET = 17,
}

/// <summary>Answers about heroes and their soldiers.</summary>
[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE)]
public enum HeroAnswers
{
    /// <summary>The hero has a further star. Values: number of stars.</summary>
    SC_SUB_MSG_STAGE_UP = 0,

    /// <summary>The hero has gained experience. No values. The client doesn't wait for this answer.</summary>
    SC_SUB_MSG_LEVEL_UP_EXP = 1,

    /// <summary>
    /// The hero's skill has risen: <see cref="RaisedSkill"/>. The client doesn't wait for this answer.
    /// </summary>
    SC_SUB_MSG_SKILL_UP = 2,

    /// <summary>The hero can now lead soldiers that were locked on their card. Values: id of the soldiers.</summary>
    SC_SUB_MSG_SOLDIER_UNLOCK = 3,

    /// <summary>The hero now leads other soldiers. Values: id of these soldiers.</summary>
    SC_SUB_SOLDIER_CHANGE = 4,

    /// <summary>The level of the hero's soldiers has risen. No values.</summary>
    SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP = 5,

    /// <summary>Not in use: the soldiers that the hero knows and can unlock: <see cref="LeadableSoldiers"/>.</summary>
    SC_SUB_MSG_RESPONSE_SOLDIER_TYPE = 6,

    /// <summary>The hero has trained. No values. The client doesn't wait for this answer.</summary>
    SC_SUB_MSG_HERO_TRAIN = 7,

    /// <summary>The hero was reset. No values. The client doesn't wait for this answer.</summary>
    SC_SUB_MSG_CHANGE_RESET_HERO = 8,

    /// <summary>Not in use: a hero was turned into experience for soldiers.</summary>
    SC_SUB_MSG_TURN_TO_SOLDIER_EXP = 9,

    /// <summary>The hero was locked or unlocked. Values: 1 if locked.</summary>
    SC_SUB_MSG_CHANGE_LOCK_STATE = 10,

    /// <summary>The hero's soldiers were promoted: <see cref="PromotedSoldiers"/>.</summary>
    SC_SUB_MSG_SOLDIER_EVOLUTION = 11,

    /// <summary>The hero has learned to lead new soldiers: <see cref="LearnedSoldiers"/>.</summary>
    SC_SUB_MSG_SOLDIER_STUDY = 12,

    /// <summary>
    /// The hero is offered other soldiers, and the player must decide: <see cref="OfferedSoldiers"/>.
    /// </summary>
    SC_SUB_MSG_SOLDIER_REPLACE = 13,

    /// <summary>The hero has taken the offered soldiers. Values: id of these soldiers.</summary>
    SoldiersTaken = 14,

    /// <summary>Not in use: the hero's level cap was raised. Clients see it in the hero's record.</summary>
    Breached = 15,

    /// <summary>The hero's formation was replaced by a better one: <see cref="ChangedFormation"/>.</summary>
    SC_SUB_MSG_FORMATION_UP_SUCESS = 16,

    /// <summary>The hero's formation was replaced by the basic one: <see cref="ChangedFormation"/>.</summary>
    SC_SUB_MSG_FORMATION_RESET_SUCESS = 17,
}

/// <summary>Orders by which a hero evolves into a stronger one.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_EVOLUTION)]
public enum HeroEvolutionOrders
{
    /// <summary>Evolves a hero for the first time. Values: id of the hero's card.</summary>
    CS_CHALLENGE_MSG_HERO_EVOLUTION = 0,

    /// <summary>Evolves a hero for the second time. Values: id of the hero's card.</summary>
    CS_CHALLENGE_MSG_HERO_EVOLUTION2 = 1,
}

/// <summary>Orders about masters who teach heroes.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_TRAIN)]
public enum HeroTrainingOrders
{
    /// <summary>
    /// A master raises a hero's level, attributes and soldiers to what the era allows, for an item. Values: id of the
    /// hero's card.
    /// </summary>
    CS_CHALLENGE_MSG_HERO_TRAIN = 0,
}

/// <summary>Orders about the equipment of heroes.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_EQUIPMENT)]
public enum HeroEquipC2S
{
    /// <summary>Puts a piece of equipment on: <see cref="ChangeEquipment"/>.</summary>
    CS_SUB_MSG_EQUIPMENT_ADD = 0,

    /// <summary>Takes a piece of equipment off: <see cref="ChangeEquipment"/>.</summary>
    CS_SUB_MSG_EQUIPMENT_REMOVE = 1,

    /// <summary>Not in use: replaces a piece of equipment by another one.</summary>
    CS_SUB_MSG_EQUIPMENT_REPLACE = 2,
}

/// <summary>Orders to the forge, which makes pieces of equipment from others and from materials.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_EQUIPMENT_MERGE)]
public enum HeroEquipComoundC2S
{
    /// <summary>Forges a piece of equipment from things in the bag: <see cref="ForgePiece"/>.</summary>
    CS_SUB_MSG_EQUIPMENT_COMPOSE = 0,

    /// <summary>Forges a better piece from the one that a hero wears: <see cref="ForgeFromWornPiece"/>.</summary>
    CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR = 1,
}

/// <summary>Orders about bonds between heroes, which make them stronger.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BOND)]
public enum HeroBondC2S
{
    /// <summary>Begins a bond, or raises its level: <see cref="ActivateBond"/>.</summary>
    CS_SUB_BOND_ACTIVATION = 0,
}
