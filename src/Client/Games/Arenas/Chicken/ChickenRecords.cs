namespace Velmora.Client;

/// <summary>What a chicken looks like: its breed, its size in thousandths, and a choice for each part of the body.</summary>
public sealed class ChickenComponent
{
    public string TypeName = "";
    public float Scale;
    public int Head, Body, Wing, BodyDown, Tail, LegLeft, LegRight;
}

public sealed class ChickenDescription
{
    public string Prefix = "", FirstName = "", LastName = "", Tactic = "", Farm = "";
}

public sealed class ChickenProperties
{
    public int MainMight, MainVigor, MainWit, MainSkill, MainSpirit;
    public int AddOnMight, AddOnVigor, AddOnWit, AddOnSkill, AddOnSpirit;
}

/// <summary>One move of a round. The server plays every fight; the client only shows it.</summary>
public sealed class MoveData
{
    public int Index;

    /// <summary>1 blue, 2 red.</summary>
    public int Attacker;

    /// <summary>In seconds: the whole move, and from its start to the hit.</summary>
    public float MoveDuration, HitDuration;
    public int Damage;

    /// <summary>The crowd's reaction and the effect; below 0 there is none.</summary>
    public int CheerType, CheerValue, EffectIndex;

    /// <summary>What is left after the move.</summary>
    public int RedHp, BlueHp;
}

/// <summary>A line in the bet sheet: a fight that the player has bet on.</summary>
public sealed class RecordData
{
    public int fieldID;
    public string blueName = "", redName = "", date = "";
    public long value;
    public Side winColor;
}

/// <summary>A room of the arena choosers: players, and the least that a bet costs there.</summary>
public sealed class RoomData
{
    public int user_count;
    public long min_cost;
}
