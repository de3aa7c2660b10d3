namespace Common;

/// <summary>The professions of heroes, and the posts of the city that officers can hold.</summary>
public static class HeroAssistDef
{
    /// <summary>The professions that a hero can have besides fighting.</summary>
    public enum AssistJobType
    {
        /// <summary>The hero has no profession.</summary>
        AJT_NONE,

        /// <summary>The hero can hold a post in the city.</summary>
        AJT_OFFICER,

        /// <summary>The hero can lead trade by sea.</summary>
        AJT_MERCHANT,

        /// <summary>The hero can search for singularities and study them.</summary>
        AJT_EXPLORER,
        AJT_MAX,
    }

    /// <summary>The posts of the city.</summary>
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

        // Posts without a description have no names yet.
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

    /// <summary>Whether a hero holds a post.</summary>
    public enum SumState
    {
        /// <summary>The hero holds no post, but may belong to an army.</summary>
        SS_NONE,

        /// <summary>The hero is in an army. The server never sets this value.</summary>
        SS_TEAM,

        /// <summary>The hero holds a post.</summary>
        SS_TAKEOFFICE,
        SS_MAX,
    }
}

/// <summary>The state of an officer's work.</summary>
public enum AJStateEnum
{
    /// <summary>The officer has no work.</summary>
    AJS_NONE = 0,

    /// <summary>The officer is working.</summary>
    AJS_ACCEPT = 1,

    /// <summary>The work is done, and the player can take its reward.</summary>
    AJS_OVER_WAITGIFT = 2,
    AJS_MAX = 3,
}
