namespace Common;

/// <summary>What becomes of a hero and his soldiers. Each begins with the hero's id.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_CULTIVATE)]
public enum HeroOrders
{
    /// <summary>Raises his stage by equal cards: card, how many.</summary>
    CS_SUB_MSG_STAGE_UP = 0,
    /// <summary>Gives him experience: kind of card, card, how many.</summary>
    CS_SUB_MSG_LEVEL_UP_EXP = 1,
    /// <summary>Raises a skill: which, material, how many.</summary>
    CS_SUB_MSG_SKILL_UP = 2,
    /// <summary>Learns to lead a kind of soldiers: kind.</summary>
    CS_SUB_MSG_UNLOCK_SOLIDIER = 3,
    /// <summary>Leads another kind: kind.</summary>
    CS_SUB_MSG_CHANGE_SOLIDER = 4,
    /// <summary>Leads a higher class: kind, and who teaches him.</summary>
    CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP = 5,
    /// <summary>Which kinds he knows.</summary>
    CS_SUB_MSG_REQUEST_SOLDIER_TYPE = 6,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_HERO_TRAIN = 7,
    /// <summary>Makes him new again, and gives back what he cost.</summary>
    CS_SUB_MSG_CHANGE_RESET_HERO = 8,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_TURN_TO_SOLDIER_EXP = 9,
    /// <summary>Keeps him from being given away by mistake, or no longer.</summary>
    CS_SUB_MSG_CHANGE_LOCK_STATE = 10,
    /// <summary>Promotes his soldiers: kind.</summary>
    CS_SUB_MSG_SOLDIER_EVOLUTION = 11,
    /// <summary>Learns a kind that chance chooses.</summary>
    CS_SUB_MSG_SOLDIER_STUDY = 12,
    /// <summary>Gives one up for another: kind.</summary>
    CS_SUB_MSG_SOLDIER_REPLACE = 13,
    /// <summary>Takes what he was offered.</summary>
    CS_SUB_MSG_SOLDIER_REPLACE_OK = 14,
    /// <summary>Breaks through the level where he stands.</summary>
    CS_SUB_MSG_LEVEL_BREAH = 15,
    /// <summary>Raises a formation: which.</summary>
    CS_SUB_MSG_FORMATION_UP = 16,
    /// <summary>Begins it anew: which.</summary>
    CS_SUB_MSG_FORMATION_RESET = 17,
}

[Answers(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE)]
public enum HeroAnswers
{
    SC_SUB_MSG_STAGE_UP = 0,
    SC_SUB_MSG_LEVEL_UP_EXP = 1,
    SC_SUB_MSG_SKILL_UP = 2,
    SC_SUB_MSG_SOLDIER_UNLOCK = 3,
    SC_SUB_SOLDIER_CHANGE = 4,
    SC_SUB_MSG_SOLDIER_TYPE_LEVEL_UP = 5,
    SC_SUB_MSG_RESPONSE_SOLDIER_TYPE = 6,
    SC_SUB_MSG_HERO_TRAIN = 7,
    SC_SUB_MSG_CHANGE_RESET_HERO = 8,
    SC_SUB_MSG_TURN_TO_SOLDIER_EXP = 9,
    SC_SUB_MSG_CHANGE_LOCK_STATE = 10,
    SC_SUB_MSG_SOLDIER_EVOLUTION = 11,
    SC_SUB_MSG_SOLDIER_STUDY = 12,
    /// <summary>What he gave up, what he is offered, and who he is.</summary>
    SC_SUB_MSG_SOLDIER_REPLACE = 13,
    SoldiersTaken = 14,
    Breached = 15,
    SC_SUB_MSG_FORMATION_UP_SUCESS = 16,
    SC_SUB_MSG_FORMATION_RESET_SUCESS = 17,
}

/// <summary>A hero becomes another, greater one: his card.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_EVOLUTION)]
public enum HeroEvolutionOrders
{
    /// <summary>For the first time.</summary>
    CS_CHALLENGE_MSG_HERO_EVOLUTION = 0,
    /// <summary>Once more.</summary>
    CS_CHALLENGE_MSG_HERO_EVOLUTION2 = 1,
}

[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_TRAIN)]
public enum HeroTrainingOrders
{
    /// <summary>A master teaches the heroes: whose card, or none.</summary>
    CS_CHALLENGE_MSG_HERO_TRAIN = 0,
}

/// <summary>What a hero wears. Each comes with hero and thing.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_HERO_EQUIPMENT)]
public enum HeroEquipC2S
{
    /// <summary>Puts it on.</summary>
    CS_SUB_MSG_EQUIPMENT_ADD = 0,
    /// <summary>Takes it off.</summary>
    CS_SUB_MSG_EQUIPMENT_REMOVE = 1,
    /// <summary>Not in use.</summary>
    CS_SUB_MSG_EQUIPMENT_REPLACE = 2,
}

/// <summary>Things that are made of others.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_EQUIPMENT_MERGE)]
public enum HeroEquipComoundC2S
{
    /// <summary>Recipe, what comes out.</summary>
    CS_SUB_MSG_EQUIPMENT_COMPOSE = 0,
    /// <summary>Of one that a hero wears: recipe, what comes out, hero, what he wears.</summary>
    CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR = 1,
}

/// <summary>Bonds between heroes.</summary>
[Orders(ClientMsgDefine.CLIENT_CUSTOMMSG_BOND)]
public enum HeroBondC2S
{
    /// <summary>Ties one, or makes it closer: hero, bond, level.</summary>
    CS_SUB_BOND_ACTIVATION = 0,
}
