namespace Common;

/// <summary>The professions of heroes, their offices in the city, and what a hero is busy with.</summary>
public static class HeroAssistDef
{
    /// <summary>The professions that a hero can have besides fighting.</summary>
    public enum AssistJobType
    {
        /// <summary>The hero has no profession.</summary>
        AJT_NONE,

        /// <summary>The hero can hold an office in the city.</summary>
        AJT_OFFICER,

        /// <summary>The hero can lead trade by sea.</summary>
        AJT_MERCHANT,

        /// <summary>The hero can search for singularities and study them.</summary>
        AJT_EXPLORER,
        AJT_MAX,
    }

    /// <summary>The offices of the city that heroes can hold.</summary>
    public enum OfficerType
    {
        OT_NONE,

        /// <summary>The captain of the watch.</summary>
        OT_WARCRAFT,

        /// <summary>The chancellor.</summary>
        OT_PERSONNEL,

        /// <summary>The tax collector.</summary>
        OT_TALLAGE,

        /// <summary>The steward of the fields.</summary>
        OT_FARMING,

        // Offices without a description have no names yet.
        OT_FORESTRY,
        OT_MINING,
        OT_QUARRYING,
        OT_ARMY,

        /// <summary>The master of works.</summary>
        OT_BUILDDESIGN,
        OT_STATUE,
        OT_HEROTRAINER,
        OT_MAX,
    }

    /// <summary>Whether a hero holds an office.</summary>
    public enum SumState
    {
        /// <summary>The hero holds no office, but may belong to an army.</summary>
        SS_NONE,

        /// <summary>The hero is in an army. The server never sets this value.</summary>
        SS_TEAM,

        /// <summary>The hero holds an office.</summary>
        SS_TAKEOFFICE,
        SS_MAX,
    }
}

/// <summary>The state of a hero's work in an office.</summary>
public enum AJStateEnum
{
    /// <summary>The hero has no order.</summary>
    AJS_NONE = 0,

    /// <summary>The hero is carrying out an order.</summary>
    AJS_ACCEPT = 1,

    /// <summary>The order is done, and the player can take the hero's gift.</summary>
    AJS_OVER_WAITGIFT = 2,
    AJS_MAX = 3,
}
