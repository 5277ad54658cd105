namespace TavinWendle;

/// <summary>The knight on his tower, as far as his rules move him.</summary>
public interface IBlackKnightView
{
    /// <summary>The knight shoots so many times in a row.</summary>
    void Shoot(int count);

    /// <summary>An arrow hits the tower.</summary>
    void Damage();

    void GetAngry();

    /// <summary>Shows the tower in one of its three stages of ruin.</summary>
    void ShowStage(int stage);

    void Ruin();
}
