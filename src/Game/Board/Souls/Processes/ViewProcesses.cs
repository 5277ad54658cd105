namespace TavinWendle;

/// <summary>A view on a piece that stands outside the rules of the board.</summary>
public interface IDummyPiece
{
    void InitDummyPiece();
}

public interface IPiecePreview
{
    void EnablePreviewMode();
}

public interface IDefaultProgressBar
{
    void Init(float currentProgress, float maxProgress);

    void UpdateProgress(float currentProgress, float maxProgress);
}

public interface IStagedProgressBar
{
    void InitProgress(int currentStage, int maxStage);

    void UpdateProgress(int currentStage, int maxStage, bool isAnimate, bool isForce);
}

public interface IStagedProgressBarItem
{
    bool CurrentState { get; }

    SceneObject ActiveItem { get; }

    SceneObject UnActiveItem { get; }

    void SetState(bool state, bool isAnimate, bool isForce);
}
