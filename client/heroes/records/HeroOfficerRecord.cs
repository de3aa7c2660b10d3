namespace Ordovan.GameLogic.Net;

/// <summary>A post in the city, and the officer who holds it.</summary>
public sealed class HeroOfficerData : IRecordRow
{
    /// <summary>The post, as a <see cref="HeroAssistDef.OfficerType"/>.</summary>
    public int OfficerType { get; set; }

    /// <summary>The officer's slot in the list of the player's heroes, or 0 if the post is free.</summary>
    public int HeroPos { get; set; }

    /// <summary>1 if a hero can hold the post, otherwise 0.</summary>
    public int IsOpen { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        OfficerType = vStore.GetInt();
        HeroPos = vStore.GetInt();
        IsOpen = vStore.GetInt();
    }
}

/// <summary>The record of the posts in the city, and of the officers who hold them.</summary>
public sealed class HeroOfficerRecord() : Record<HeroOfficerData>(RecordNameDefine.RECORDNAME_HERO_OFFICER_REC);
