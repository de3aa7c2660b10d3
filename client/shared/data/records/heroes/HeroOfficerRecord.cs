namespace Ordovan.GameLogic.Net;

/// <summary>An office of the city and the hero who holds it.</summary>
public sealed class HeroOfficerData : IRecordRow
{
    /// <summary>The post, as a <see cref="HeroAssistDef.OfficerType"/>.</summary>
    public int OfficerType { get; set; }

    /// <summary>The hero's number in the server's list of the player's heroes, or 0 if the office is free.</summary>
    public int HeroPos { get; set; }

    /// <summary>1 if the office can be given to a hero, otherwise 0.</summary>
    public int IsOpen { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        OfficerType = vStore.GetInt();
        HeroPos = vStore.GetInt();
        IsOpen = vStore.GetInt();
    }
}

/// <summary>The record of the city's offices, and of the heroes who hold them.</summary>
public sealed class HeroOfficerRecord() : Record<HeroOfficerData>(RecordNameDefine.RECORDNAME_HERO_OFFICER_REC);
