/*
 * Maps a script name to a factory whose script amplifies sneak auto-attack hits by the buff's
 * first argument.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Skill;

sealed class GrapplerTalents : BuffFamily
{
    protected override Dictionary<string, Func<BaseBuffScript>> Scripts => new()
    {
        ["SGS_F0_Yellow_1"] = Dealt(IsAutoAttack, IsSneak, Amplify(Arg(0))),
    };
}
