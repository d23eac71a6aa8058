using System.Runtime.CompilerServices;
using Quenmarsh.Vellacor.Endless;

namespace Races.RaceEngineModule.Scripts.Core.States;

/// <summary>The rules of one engine state. It holds no data of the run. A command that the state doesn't accept is only logged.</summary>
abstract class RaceStateBase
{
    public virtual void Enter(RaceContext race) { }

    public virtual void Tick(RaceContext race) { }

    /// <summary>Checks whether the state has ended, also while the game was closed, and raises its event again if not.</summary>
    public virtual void CheckStatus(RaceContext race) { }

    public virtual void AcceptOffer(RaceContext race) => Refuse(race);

    public virtual void AddScore(RaceContext race, string participantId, float amount) => Refuse(race);

    public virtual void ClaimReward(RaceContext race) => Refuse(race);

    public virtual void RejectOffer(RaceContext race, float customCooldownSeconds) => Refuse(race);

    static void Refuse(RaceContext race, [CallerMemberName] string command = "") =>
        CustomLogger.Log($"[RaceEngine] {command} is not valid in state: {race.Save.state}", CustomLogger.Color.Yellow);
}
