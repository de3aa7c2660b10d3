namespace Common;

/// <summary>The professions of heroes, their offices in the city, and what a hero is busy with.</summary>
public static class HeroAssistDef
{
    public enum AssistJobType
    {
        AJT_NONE,
        AJT_OFFICER,
        AJT_MERCHANT,
        AJT_EXPLORER,
        AJT_MAX,
    }

    public enum OfficerType
    {
        OT_NONE,
        OT_WARCRAFT,
        OT_PERSONNEL,
        OT_TALLAGE,
        OT_FARMING,
        OT_FORESTRY,
        OT_MINING,
        OT_QUARRYING,
        OT_ARMY,
        OT_BUILDDESIGN,
        OT_STATUE,
        OT_HEROTRAINER,
        OT_MAX,
    }

    public enum SumState
    {
        SS_NONE,
        SS_TEAM,
        SS_TAKEOFFICE,
        SS_MAX,
    }
}

/// <summary>The state of a hero's work in an office.</summary>
public enum AJStateEnum
{
    AJS_NONE = 0,
    AJS_ACCEPT = 1,
    AJS_OVER_WAITGIFT = 2,
    AJS_MAX = 3,
}
