namespace Ordovan.Logic.InnerCity;

/// <summary>A person who just walks through the city.</summary>
public sealed class CommonObject : ModelObject
{
    public override CharacterType GetCharacterType() => CharacterType.CommonNpc;

    protected override void OnModelLoad()
    {
        base.OnModelLoad();
        SetCollider(false);
    }
}

/// <summary>A person who works at a building, and is in the city as long as the building is.</summary>
public sealed class BuildObject : ModelObject
{
    public override CharacterType GetCharacterType() => CharacterType.BuildNpc;

    protected override void OnModelLoad()
    {
        base.OnModelLoad();
        SetCollider(false);
    }
}

/// <summary>A person with a sign above their head.</summary>
public abstract class SignedObject : ModelObject
{
    protected static HeadInfoPanelService? Signs => API.UIService.Running<HeadInfoPanelService>();

    protected override void OnModelLoad()
    {
        base.OnModelLoad();
        Signs?.InitCharacterHead(this);
    }

    public override void OnRemove()
    {
        Signs?.RemoveHeadInfo(BuildUintType.Character, GetNpcID());
        base.OnRemove();
    }
}

/// <summary>The person who stands for the guards of a region. The player frees the region by beating them.</summary>
public sealed class UnLockObject : SignedObject
{
    public int NpcLevel { get; set; }
    public string NpcName { get; set; } = "";

    /// <summary>The region of the city that the guards hold.</summary>
    public int mRegionAreaID { get; set; }

    public override CharacterType GetCharacterType() => CharacterType.UnLockNpc;

    protected override void Read(object? about)
    {
        mRegionAreaID = (about as PlaceOfPerson)?.ID ?? 0;
        SetInfo();
    }

    /// <summary>Reads the name and level of the guards from the table.</summary>
    public void SetInfo()
    {
        if (BuildingWindows.Data?.GetArmyInfo(GetNpcID()) is { } army)
        {
            NpcName = army.ArmyName;
            NpcLevel = army.ArmyLevel;
        }
    }
}

/// <summary>A challenge to which a person in the city leads.</summary>
/// <param name="IsDisabled">Whether the settings of the game have closed it.</param>
public sealed record OfferedChallenge(DChallengeConfInfo Row, bool IsDisabled);

/// <summary>A person who leads to one of the challenges.</summary>
public sealed class ChallengeObject : SignedObject
{
    public DChallengeConfInfo? Row { get; private set; }
    public ChallengeType ChallengeType => Row?.ChallengeType ?? default;

    /// <summary>Whether the settings of the game have closed the challenge.</summary>
    public bool DisableChallenge { get; private set; }

    public override CharacterType GetCharacterType() => CharacterType.Challenge;

    protected override void Read(object? about)
    {
        if (about is OfferedChallenge challenge)
            (Row, DisableChallenge) = challenge;
    }
}

/// <summary>The person who leads to the arena.</summary>
public sealed class BattleArenaObject : SignedObject
{
    public override CharacterType GetCharacterType() => CharacterType.BattleArenaNpc;
}

/// <summary>The man who trains heroes.</summary>
public sealed class TrainGeneralObject : SignedObject
{
    public override CharacterType GetCharacterType() => CharacterType.TrainGeneralNpc;
}

/// <summary>The guide to the ruins.</summary>
public sealed class RuinsBattleObject : SignedObject
{
    public override CharacterType GetCharacterType() => CharacterType.RuinsBattleNpc;
}
